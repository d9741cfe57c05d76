#include "ui/CarCodes.h"
#include "ui/Colors.h"
#include "ui/Dates.h"
#include "ui/DesignScale.h"
#include "ui/Device.h"
#include "ui/Images.h"
#include "ui/Markup.h"
#include "ui/MessageTypes.h"
#include "ui/Money.h"
#include "ui/Text.h"

#include <gtest/gtest.h>
#include <QRandomGenerator>

namespace {

template<class Result>
using Cases = std::initializer_list<std::pair<QString, Result>>;

template<class Result, class Rule>
void expectEach(Rule rule, Cases<Result> cases)
{
    for (const auto &[text, expected] : cases)
        EXPECT_EQ(rule(text), expected) << text.toStdString();
}

/// What a run says and how, in a form that a failing test can show.
using Runs = std::vector<std::string>;

Runs shown(const std::vector<TextRun> &runs)
{
    Runs texts;
    for (const TextRun &run : runs)
        texts.push_back(QString("%1|%2|%3")
                            .arg(run.text)
                            .arg(run.size)
                            .arg(run.color.isValid() ? run.color.name() : "")
                            .toStdString());
    return texts;
}

} // namespace

TEST(Text, BlankAndNullTextsAreNotValid)
{
    expectEach<bool>(isValid, {{{}, false},
                               {"", false},
                               {" \t\u3000", false},
                               {"null", false},
                               {"(null)", false},
                               {"0", true},
                               {" 苏A ", true}});
    EXPECT_EQ(filterValidStr("(null)"), "");
    EXPECT_FALSE(filterValidStr({}).isNull());
    expectEach<QString>(trim, {{" \tab c\t ", "ab c"}, {"\n a \n", "\n a \n"}, {"  ", ""}, {{}, ""}});
}

TEST(Text, IdentityNumbersNeedAProvinceABirthdayAndTheirCheckCharacter)
{
    expectEach<bool>(chk18PaperId, {{"11010519491231002X", true},
                                    {"11010519491231002x", true},
                                    {"440524188001010014", true},
                                    {"110105194912310021", false}, // check character
                                    {"990105194912310021", false}, // province
                                    {"110105194902310029", false}, // 31 February
                                    {"110105491231002", true},     // old form
                                    {"110105490231002", false},
                                    {"1101054912310029", false},
                                    {"11010519491231002X\n", false},
                                    {"１１０１０５４９１２３１００２", false},
                                    {"", false}});
}

TEST(Text, PhoneNumbersAndMailAddressesAreMatchedWhole)
{
    expectEach<bool>(isMobileNumber, {{"13812345678", true},
                                      {"17012345678", true},
                                      {"19912345678", true},
                                      {"12812345678", false},
                                      {"1381234567", false},
                                      {"138123456789", false},
                                      {"13812345678\n", false}});
    expectEach<bool>(isValidEmail, {{"a.b-c_1@mail.example.cn", true},
                                    {"a@[10.0.0.1]", true},
                                    {"a@example", false},
                                    {"a b@example.cn", false},
                                    {"a@example.cn\n", false},
                                    {"a@example.cn,b@example.cn", false},
                                    {"a@" + QString("a-").repeated(20000), false}});
}

TEST(Text, PasswordRuleAndStrength)
{
    expectEach<bool>(passwordCheck, {{"abc12", false},
                                     {"abc123", true},
                                     {"12345678", false},
                                     {"123456789", true},
                                     {"abcdefgh12345678", true},
                                     {"abcdefgh123456789", false}});
    using enum PasswordStrength;
    expectEach<PasswordStrength>(passwordStrength, {{"", Weak},
                                                    {"abcdef", Weak},        // 5 + 10
                                                    {"abcdefghijK", Medium}, // 15 + 20
                                                    {"abc123", Medium},      // 5 + 10 + 20
                                                    {"123456789", Weak},     // 10 + 20
                                                    {"Abc12345", Medium},    // 10 + 20 + 20
                                                    {"abc123!", Medium},     // 5 + 10 + 20 + 10 + 5
                                                    {"Abc123!", Strong},
                                                    {"abc12!?", Medium}}); // 5 + 10 + 25
}

TEST(Text, MaskingHidesWhatIdentifies)
{
    expectEach<QString>(hideSFZMSubString, {{"11010519491231002X", "110105********002X"},
                                            {"12345678901", "123456*8901"},
                                            {"1234567890", "123456****"},
                                            {"12345", "1****"},
                                            {"1234", "1234"},
                                            {{}, ""}});
    expectEach<QString>(hideSJHMSubString,
                        {{"13812345678", "138****5678"}, {"02512345678", "025****5678"}, {"110", "110"}});
}

TEST(Text, PartsOfServerTexts)
{
    expectEach<QString>(filterCity, {{"江苏省 南京市", "南京市"}, {"北京市", "北京市"}, {"a b c", "a b c"}});
    expectEach<QString>(changeStr, {{"2016-03-01 00:00:00.0", "2016-03-01 "}, {"2016-03-01", "2016-03-01"}});
    expectEach<int>(integerValue, {{" 12次", 12}, {"-3", -3}, {"次12", 0}, {"99999999999", 0}, {{}, 0}});
    expectEach<QString>(
        filterTag,
        {{"<p style='a'>请<b>携带</b>证件</p>", "请携带证件"}, {"1 < 2", "1 < 2"}, {"1 < 2, <b>3</b>", "1 < 2, 3"}});
    expectEach<QString>(
        filterWebString,
        {{"见<a href=\"x\">网页</a><br>一<BR/>二<br />&ldquo;<font size=12>三</font>&rdquo;&nbsp;",
          "见网页\n一\n二\n&ldquo;<font size=12>三</font>&rdquo;&nbsp;"},
         {"<div>\r\n<P class=a>一<br></P>\r\n  <p>二\r\n三</p><p><br></p><ul><li>四</ul></div>", "一\n二 三\n\n四"},
         {"一\n二 <b>三</b>", "一\n二 <b>三</b>"},
         {"null", ""}});
    EXPECT_EQ(phoneNumbers("025-1\n\n025-2\n025-3\n025-4"), QStringList({"025-1", "025-2", "025-3", "025-4"}));
    EXPECT_EQ(phoneNumbers("1/2 3", " /\n，"), QStringList({"1/2", "3"}));
    EXPECT_EQ(phoneNumbers("1/2，3", " /\n，"), QStringList({"1", "2，3"}));
    EXPECT_EQ(phoneNumbers("025-1 / 025-2", " /\n，"), QStringList({"025-1", "025-2"}));
    EXPECT_TRUE(phoneNumbers({}).isEmpty());
    EXPECT_EQ(words("苏A𠮷"), QStringList({"苏", "A", "𠮷"}));
}

TEST(Text, NeedsMoreRoomWhenWrapped)
{
    const QFont font = systemFont(15);
    const QSizeF line = sizeWithFont({}, font, 100), one = sizeWithFont("字", font, 100);
    EXPECT_EQ(line.width(), 100);
    EXPECT_EQ(one.height(), line.height());
    const QSizeF many = sizeWithFont(QString("字").repeated(50), font, 100);
    EXPECT_GE(many.height(), 5 * line.height());
    EXPECT_LE(many.width(), 100);
}

TEST(Dates, FromOneFormatToAnother)
{
    const QString second = "yyyy-MM-dd HH:mm:SS", minute = "yyyy-MM-dd HH:mm";
    EXPECT_EQ(getDateStringByFormat("2016-03-01 10:30:45", second, minute), "2016-03-01 10:30");
    EXPECT_EQ(getDateStringByFormat("2016-03-01", second, minute), "");
    EXPECT_EQ(dateFromString("2016-03-01 10:30:45").time(), QTime(10, 30, 45));
    EXPECT_FALSE(dateSimpleFromString("2016-02-30").isValid());
}

TEST(Dates, MonthsAndWeekdays)
{
    EXPECT_EQ(dateafterMonth({2016, 1, 31}, 1), QDate(2016, 2, 29));
    EXPECT_EQ(endOfMonth({2016, 12, 5}), QDate(2016, 12, 31));
    EXPECT_EQ(weekdayString({2016, 3, 6}), "星期天");
    EXPECT_EQ(weekdayString({2016, 3, 5}), "星期六");
    expectEach<QString>(convertToWeekday, {{"2016-03-06", "周日"}, {"2016-03-07", "周一"}, {"soon", ""}});
}

TEST(CarCodes, PlateKindsAndTheirLooks)
{
    EXPECT_EQ(carcodeValues().size(), 27);
    expectEach<QString>(carTypeCode, {{"大型汽车", "01"}, {"领馆摩托车", "10"}, {"澳门入出境车", "27"}, {"飞机", {}}});
    expectEach<QString>(carTypeName, {{"01", "大型汽车"}, {"27", "澳门入出境车"}, {"28", {}}, {{}, {}}});
    expectEach<QString>(hpColor, {{"01", "yellow"},
                                  {"02", "blue"},
                                  {"12", "black"},
                                  {"13", "yellow"},
                                  {"17", "yellow"},
                                  {"18", "blue"},
                                  {"22", "white"},
                                  {"23", "blue"},
                                  {"", "blue"},
                                  {"99", "blue"}});
    expectEach<QColor>(hpFontColor,
                       {{"01", Qt::black}, {"02", Qt::white}, {"09", Qt::white}, {"21", Qt::red}, {"22", Qt::black}});
    EXPECT_EQ(provinceCharacters().size(), 31);
}

TEST(Colors, FromHexTexts)
{
    expectEach<QColor>(colorWithHex, {{"#2c66a8", qiroBlueColor()},
                                      {"D5D5D5", yzmGrayColor()},
                                      {"#333", darkBlackColor()},
                                      {"red", {}},
                                      {"#80123456", {}},
                                      {"", {}}});
}

TEST(MessageTypes, TellTheBusiness)
{
    expectEach<QString>(getBusinessTitleByMessageType,
                        {{"1032", "检验预约"}, {"1013", "违法处理"}, {"2009", "期满换证"}, {{}, "业务指南"}});
    EXPECT_EQ(getBusinessBGColorByMessageType("1010"), qiroRedColor());
    EXPECT_EQ(getBusinessBGColorByMessageType("1004"), qiroGreenColor());
    EXPECT_TRUE(getIndicateButtonFlagByMessageType("1004"));
    EXPECT_FALSE(getIndicateButtonFlagByMessageType("1011"));
}

TEST(Money, IsAddedExactlyAndShownWholeWhenWhole)
{
    Money sum;
    for (int i = 0; i < 10; ++i)
        sum += Money::fromYuan("0.1");
    EXPECT_EQ(sum, Money::fromYuan("1"));
    const auto shown = [](const QString &yuan) { return Money::fromYuan(yuan).text(); };
    expectEach<QString>(shown, {{"25", "25元"},
                                {"25.00", "25元"},
                                {"22.5", "22.50元"},
                                {"-0.5", "-0.50元"},
                                {"200元", "200元"},
                                {"free", "0元"},
                                {"1e999", "1元"},
                                {QString("9").repeated(40), "0元"},
                                {{}, "0元"}});
    EXPECT_EQ(Money::fromYuan("25").decimals(), "25.00");
}

TEST(DesignScale, GrowsOnlyOnFramesOfTheFullHeight)
{
    EXPECT_EQ(DesignScale({375, 647}).rect(10, 0, 320, 548), QRectF(375 / 32., 0, 375, 647));
    EXPECT_EQ(DesignScale({375, 460}).rect(10, 20, 300, 40), QRectF(10, 20, 300, 40));
}

TEST(Markup, FontTagsStyleTheirTextAndValuesStayText)
{
    EXPECT_EQ(
        shown(textRuns("共<font  size = 15 color=balck>罚</font></font><font size=18 color='#2C66A8' >%@</font>%d次",
                       {"<b>%d", "3"})),
        Runs({"共|0|", "罚|15|", "<b>%d|18|#2c66a8", "3次|0|"}));
    EXPECT_EQ(shown(textRuns("&ldquo;%@&#8221;&nbsp;&amp;lt; R&D; 1&lt;2", {"&lt;"})),
              Runs({"“&lt;” &lt; R&D; 1<2|0|"}));
    EXPECT_EQ(shown(textRuns("1 < 2<p>安全 > 100%</p>")), Runs({"1 < 2|0|", "安全 > 100%|0|"}));
}

TEST(Markup, RestylesTheFirstOccurrenceAcrossRuns)
{
    auto runs = textRuns("费用12<font size=15>5元125</font>");
    addText(runs, "125", 20, Qt::red);
    const Runs restyled{"费用|0|", "12|20|#ff0000", "5|20|#ff0000", "元125|15|"};
    EXPECT_EQ(shown(runs), restyled);
    addText(runs, "无", 20, Qt::red);
    EXPECT_EQ(shown(runs), restyled);
}

TEST(Images, AreScaledAndSqueezedUntilTheyFit)
{
    QImage noise(1200, 600, QImage::Format_RGB32);
    noise.fill(0);
    QRandomGenerator random(1);
    random.fillRange(reinterpret_cast<quint32 *>(noise.bits()), noise.sizeInBytes() / 4);

    const QByteArray fitting = compressImage(noise, 600, 100);
    EXPECT_LE(fitting.size() / 1024, 100);
    EXPECT_EQ(QImage::fromData(fitting).size(), QSize(600, 300));
    EXPECT_FALSE(compressImage(noise, 600, 1).isEmpty());
    EXPECT_TRUE(compressImage({}, 600, 100).isEmpty());
}

TEST(Images, TurnClockwiseWithinTheirSize)
{
    QImage arrow(30, 10, QImage::Format_ARGB32_Premultiplied);
    arrow.fill(Qt::blue);
    arrow.setPixelColor(15, 1, Qt::red);
    EXPECT_EQ(imageRotatedByDegrees(arrow, 0), arrow);
    const QImage turned = imageRotatedByDegrees(arrow, 90);
    EXPECT_EQ(turned.size(), arrow.size());
    EXPECT_GT(turned.pixelColor(18, 5).red(), 200);
    EXPECT_EQ(turned.pixelColor(1, 5).alpha(), 0) << "what turned outside is cut off";
}

TEST(Device, KnowsPhonesWithoutAFingerprintSensor)
{
    expectEach<bool>(isSupportFingerPrint,
                     {{"iPhone5,2", false}, {"iPhone6,1", true}, {"iPhone10,1", true}, {"arm64", false}});
}
