#include "ui/CarCodes.h"

#include "ui/Text.h"

namespace {

struct Look
{
    const char *picture;
    Qt::GlobalColor text;
};

constexpr Look blue{"blue", Qt::white}, black{"black", Qt::white}, yellow{"yellow", Qt::black};
constexpr Look entry{"white", Qt::red}, temporary{"white", Qt::black};

/// In the order of their codes.
constexpr Look looks[] = {
    yellow, blue,   black,  black, black, black, yellow, blue,      black, black, black, black, yellow, yellow,
    yellow, yellow, yellow, blue,  blue,  entry, entry,  temporary, blue,  blue,  blue,  blue,  blue,
};

Look lookOf(const QString &code)
{
    const int kind = integerValue(code);
    return kind >= 1 && kind <= int(std::size(looks)) ? looks[kind - 1] : blue;
}

} // namespace

QString hpColor(const QString &code)
{
    return lookOf(code).picture;
}

QColor hpFontColor(const QString &code)
{
    return lookOf(code).text;
}

const QStringList &provinceCharacters()
{
    static const QStringList characters = words("京沪浙苏粤鲁晋冀豫川渝辽吉黑皖鄂湘赣闽陕甘宁蒙津贵云桂琼青新藏");
    return characters;
}
