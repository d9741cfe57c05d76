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

struct PlateKind
{
    const char *name;
    Look look;
};

constexpr PlateKind plateKinds[] = {
    {"大型汽车", yellow},      {"小型汽车", blue},        {"使馆汽车", black},    {"领馆汽车", black},
    {"境外汽车", black},       {"外籍汽车", black},       {"普通摩托车", yellow}, {"轻便摩托车", blue},
    {"使馆摩托车", black},     {"领馆摩托车", black},     {"境外摩托车", black},  {"外籍摩托车", black},
    {"低速车", yellow},        {"拖拉机", yellow},        {"挂车", yellow},       {"教练汽车", yellow},
    {"教练摩托车", yellow},    {"试验汽车", blue},        {"试验摩托车", blue},   {"临时入境汽车", entry},
    {"临时入境摩托车", entry}, {"临时行驶车", temporary}, {"警用汽车", blue},     {"警用摩托", blue},
    {"原农机号牌", blue},      {"香港入出境车", blue},    {"澳门入出境车", blue},
};

Look lookOf(const QString &code)
{
    const int kind = integerValue(code);
    return kind >= 1 && kind <= int(std::size(plateKinds)) ? plateKinds[kind - 1].look : blue;
}

} // namespace

const QStringList &carcodeValues()
{
    static const QStringList names = [] {
        QStringList all;
        for (const PlateKind &kind : plateKinds)
            all << kind.name;
        return all;
    }();
    return names;
}

QString carTypeCode(const QString &name)
{
    const qsizetype position = carcodeValues().indexOf(name);
    return position < 0 ? QString() : QString("%1").arg(position + 1, 2, 10, QChar('0'));
}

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
