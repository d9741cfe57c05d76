#include "ui/Text.h"

#include "platform/TextLayout.h"

#include <algorithm>
#include <array>
#include <QDate>
#include <QRegularExpression>

namespace {

bool isBlank(QChar character)
{
    return character == '\t' || character.category() == QChar::Separator_Space;
}

bool matchesWhole(const QString &text, const QRegularExpression &anchored)
{
    return anchored.match(text).hasMatch();
}

QRegularExpression whole(const QString &pattern)
{
    return QRegularExpression(QRegularExpression::anchoredPattern(pattern));
}

// The last character of an identity number, by GB 11643: a weighted sum of the 17 digits before it.
QChar checkCharacter(QStringView digits)
{
    static constexpr std::array weights{7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
    int sum = 0;
    for (size_t i = 0; i < weights.size(); ++i)
        sum += weights[i] * digits[i].digitValue();
    return u"10X98765432"[sum % 11];
}

bool isProvinceCode(int code)
{
    static constexpr std::array codes{11, 12, 13, 14, 15, 21, 22, 23, 31, 32, 33, 34, 35, 36, 37, 41, 42, 43,
                                      44, 45, 46, 50, 51, 52, 53, 54, 61, 62, 63, 64, 65, 71, 81, 82, 91};
    return std::binary_search(codes.begin(), codes.end(), code);
}

QString masked(const QString &text, qsizetype from, qsizetype length)
{
    return QString(text).replace(from, length, QString(length, '*'));
}

// What a password is made of, in UTF-16 code units.
struct Makeup
{
    qsizetype upper = 0, lower = 0, digits = 0, others = 0;

    explicit Makeup(const QString &password)
    {
        for (const QChar character : password) {
            const char16_t c = character.unicode();
            ++(c >= 'A' && c <= 'Z' ? upper : c >= 'a' && c <= 'z' ? lower : c >= '0' && c <= '9' ? digits : others);
        }
    }

    int score() const
    {
        const qsizetype length = upper + lower + digits + others;
        const int forLength = length == 0 ? 0 : length < 8 ? 5 : length < 11 ? 10 : 15;
        const int forLetters = 10 * (upper > 0) + 10 * (lower > 0);
        const int forDigits = digits >= 3 ? 20 : 0;
        const int forOthers = others == 0 ? 0 : others == 1 ? 10 : 25;
        const int forMixture = forLetters && forDigits && forOthers ? 5 : 0;
        return forLength + forLetters + forDigits + forOthers + forMixture;
    }
};

} // namespace

QString filterValidStr(const QString &text)
{
    return validOr(text, "");
}

QString validOr(const QString &text, const QString &otherwise)
{
    return isValid(text) ? text : otherwise;
}

QString trim(const QString &text)
{
    const auto first = std::ranges::find_if_not(text, isBlank);
    const auto last = std::find_if_not(text.rbegin(), std::make_reverse_iterator(first), isBlank).base();
    return QString(first, last - first);
}

QString uppercase(const QString &text)
{
    return text.toUpper();
}

QString addString(const QString &text, const QString &addition)
{
    return text + addition;
}

bool containsString(const QString &text, const QString &part)
{
    return !part.isEmpty() && text.contains(part);
}

QStringList words(const QString &text)
{
    QStringList characters;
    for (const char32_t character : text.toStdU32String())
        characters << QString::fromUcs4(&character, 1);
    return characters;
}

int integerValue(const QString &text)
{
    static const QRegularExpression number("^\\s*([+-]?[0-9]+)");
    return number.match(text).captured(1).toInt();
}

bool isDigits(const QString &text)
{
    return std::ranges::all_of(text, [](QChar each) { return each >= u'0' && each <= u'9'; });
}

bool isMobileNumber(const QString &text)
{
    static const QRegularExpression number = whole("1[3-9][0-9]{9}");
    return matchesWhole(text, number);
}

bool isValidEmail(const QString &text)
{
    static const QRegularExpression address =
        whole(R"(([a-zA-Z0-9_\-\.]+)@((\[[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\.)|(([a-zA-Z0-9\-]+\.)+)))"
              R"(([a-zA-Z]{2,4}|[0-9]{1,3})(\]?))");
    return matchesWhole(text, address);
}

bool chk18PaperId(const QString &text)
{
    static const QRegularExpression form = whole("[0-9]{15}|[0-9]{17}[0-9Xx]");
    if (!matchesWhole(text, form))
        return false;
    const bool old = text.size() == 15; // with a year of two digits, and without a check character
    const QString digits = old ? QString(text).insert(6, "19") : text.left(17);
    return isProvinceCode(digits.left(2).toInt()) && QDate::fromString(digits.mid(6, 8), "yyyyMMdd").isValid() &&
           (old || text.back().toUpper() == checkCharacter(digits));
}

bool passwordCheck(const QString &password)
{
    const bool onlyDigits = std::ranges::all_of(password, [](QChar character) { return character.isDigit(); });
    return password.size() >= 6 && password.size() <= 16 && !(onlyDigits && password.size() < 9);
}

PasswordStrength passwordStrength(const QString &password)
{
    const int score = Makeup(password).score();
    return score < 34 ? PasswordStrength::Weak : score < 51 ? PasswordStrength::Medium : PasswordStrength::Strong;
}

QString hideSFZMSubString(const QString &identityNumber)
{
    const qsizetype length = identityNumber.size();
    if (length > 10)
        return masked(identityNumber, 6, length - 10);
    return length >= 5 ? masked(identityNumber, length - 4, 4) : identityNumber;
}

QString hideSJHMSubString(const QString &phoneNumber)
{
    return phoneNumber.size() == 11 ? masked(phoneNumber, 3, 4) : phoneNumber;
}

QString filterCity(const QString &provinceAndCity)
{
    const QStringList parts = provinceAndCity.split(' ');
    return parts.size() == 2 ? parts[1] : provinceAndCity;
}

bool ifContainProvince(const QString &address)
{
    static const QStringList names{"北京", "天津", "河北", "山西", "内蒙", "辽宁", "吉林", "黑龙江",
                                   "上海", "安徽", "江苏", "浙江", "福建", "江西", "山东", "河南",
                                   "湖北", "湖南", "广东", "广西", "海南", "重庆", "四川", "贵州",
                                   "云南", "陕西", "甘肃", "青海", "宁夏", "新疆", "西藏"};
    return std::ranges::any_of(names, [&](const QString &name) { return address.contains(name); });
}

QString dayString(const QString &dateTime)
{
    return dateTime.left(10);
}

QString changeStr(const QString &dateTime)
{
    return dateTime.size() >= 13 ? dateTime.left(11) : dateTime;
}

QStringList phoneNumbers(const QString &text, const QString &separators)
{
    const auto separator = std::ranges::find_if(separators, [&](QChar each) { return text.contains(each); });
    QStringList numbers = separator == separators.end() ? QStringList(text) : text.split(*separator);
    numbers.removeIf(
        [](const QString &number) { return std::ranges::none_of(number, [](QChar each) { return each.isDigit(); }); });
    return numbers;
}

QString filterTag(const QString &html)
{
    static const QRegularExpression tag("<[^<>]*>");
    return QString(html).remove(tag);
}

QString filterWebString(const QString &html)
{
    constexpr auto anyCase = QRegularExpression::CaseInsensitiveOption;
    static const QRegularExpression link("</?a\\b[^<>]*>", anyCase), blanks("\\s+"), edges("^\\n+|\\n+\\z");
    // Where blocks end and begin there is one break, and none more for a <br> at the end of a block.
    static const QString lineBreak = "<br\\b[^<>]*> ?",
                         block = "</?(?:p|div|h[1-6]|[uod]l|li|d[td]|table|tr|center|blockquote|hr)\\b[^<>]*> ?";
    static const QRegularExpression breaks(QString(" ?(?:(?:%1)?(?:%2)+|%1)").arg(lineBreak, block), anyCase);

    QString text = filterValidStr(html).remove(link);
    if (text.contains(breaks)) // else its own line breaks are all that it has
        text.replace(blanks, " ").replace(breaks, "\n");
    return text.remove(edges);
}

QSizeF sizeWithFont(const QString &text, const QFont &font, double width)
{
    return isValid(text) ? textSize(text, font, width) : QSizeF(width, textSize({}, font).height());
}

QSizeF textSizeWithFont(const QString &text, const QFont &font, const QSizeF &constraint)
{
    return textSize(text, font, constraint.width()).boundedTo(constraint);
}
