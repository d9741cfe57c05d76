#include "features/plate_choice/plate_choice.h"
#include "features/plate_choice/HeldNumbers.h"
#include "features/plate_choice/PlateKeypad.h"
#include "features/regions/LocalCitySelection.h"
#include "platform/Animation.h"
#include "platform/Codes.h"
#include "platform/Image.h"
#include "sandbox/Sessions.h"
#include "tests/support/ScreenTest.h"
#include "ui/Dates.h"

using namespace std::chrono_literals;

namespace {

const QString vehicle = "LSVAU2180N2183294", drawPath = "/appvehxh/getNewRandHphm",
              releasePath = "/appvehxh/unlocktemphphm", confirmPath = "/appvehxh/confirmRandHphm",
              ownPath = "/appvehxh/validConfirmHphm", patternsPath = "/appvehxh/getCandidateVehXh",
              segmentsPath = "/appvehxh/getHdList", officesPath = "/appvehxh/getXhDeptList",
              noSegments = "未查询到符合条件的号段信息";

struct Plates : ScreenTest
{
    QString captcha() { return platform->state<sandbox::Captchas>().shown.last(); }

    /// What has been said about owner and vehicle is known to the platform; a number is still to be chosen.
    void beginChoice()
    {
        enter();
        const IssuingOffice office = IssuingOffice::ofUser();
        auto &manager = ChooseCarNumManager::shared();
        const auto succeeds = [](const auto &reply) { ASSERT_TRUE(reply.ok()) << reply.message.toStdString(); };
        succeeds(replyOf<AppvehxhCheckhdResultData>(
            [&](auto answer) { manager.checkHdListGlbm(office, "320100", "000000", answer); }));
        succeeds(replyOf<AppvehxhCheckClsbdhResultData>([&](auto answer) {
            manager.checkCarInfo(office, {.clsbdh = vehicle, .fpdm = "132001", .fphm = "00001234"}, answer);
        }));
        QByteArray photo;
        QBuffer buffer(&photo);
        Image::named("news_banner").pixels().save(&buffer, "JPEG");
        succeeds(replyOf<Nothing>([&](auto answer) { manager.uploadTicketPicture(office, photo, answer); }));
        succeeds(replyOf<Picture>([&](auto answer) { fetch<Picture>(office.host + "captcha", BaseParam{}, answer); }));
        succeeds(replyOf<Nothing>([&](auto answer) { manager.confirmInfo(office, captcha(), answer); }));
    }

    void enterByTheTile()
    {
        go(openPlateChoice);
        ASSERT_TRUE(person.waitFor("南京市"));
        person.tap("下一步");
    }

    void provePhone()
    {
        ASSERT_TRUE(person.waitFor("收到的短信验证码"));
        person.fill("请输入手机验证码", "123456");
        person.tap("下一步");
        ASSERT_TRUE(person.waitFor("自编选号"));
    }

    /// Goes on with the begun choice, to where a way to a number is chosen.
    void resume()
    {
        beginChoice();
        enterByTheTile();
        provePhone();
    }

    /// To the title of a screen, once it has come to rest.
    void arriveAt(const QString &title)
    {
        ASSERT_TRUE(person.waitUntil([&] { return top().title() == title; })) << top().title().toStdString();
        person.waitUntilGone("加载中...");
    }

    void typeNumber(const QString &number) const
    {
        for (const QChar character : number)
            person.tap(QString(character));
    }

    void shake() const { person.press(Qt::Key_F9); }
    /// Shakes the phone and waits for another set than the last one.
    void drawNumbers()
    {
        const int before = platform->count(drawPath);
        shake();
        ASSERT_TRUE(person.waitUntil([&] { return platform->count(drawPath) > before; }));
        ASSERT_TRUE(person.waitFor("距离确认号牌还剩"));
        person.waitUntilGone("加载中...");
    }
    /// Out of the choice, and to the draws again.
    void leaveAndReturn()
    {
        top().back();
        top().back();
        arriveAt("首页");
        enterByTheTile();
        provePhone();
        person.tap("随机选号");
        arriveAt("随机选号");
    }
    /// As the panel says.
    int secondsLeft() const
    {
        int seconds = 180;
        while (seconds > 0 && !person.sees(QString("还剩%1秒").arg(seconds)))
            --seconds;
        return seconds;
    }
    /// One of the numbers on the panel.
    QString drawnNumber() const
    {
        const View *number = person.find("A");
        return number ? number->readableText() : QString();
    }
};

} // namespace

TEST(PlatePatterns, SayWhatMayComeNext)
{
    const struct
    {
        const char *patterns, *typed, *next;
    } cases[] = {
        {"A,12,3,4,5,6;B,7,8,9,0,1", "", "AB"},
        {"A,12,3,4,5,6;B,7,8,9,0,1", "A", "12"},
        {"A,12,3,4,5,6;B,7,8,9,0,1", "B", "7"},
        {"A,12,3,4,5,6;B,7,8,9,0,1", "A1", "3"},
        {"A,12,3,4,5,6", "B", ""},
        {"A,1,2,3,4,5;A,6,7,8,9,0", "A6", "7"},
        {"A,1,2,3,4", "", ""},
        {"", "", ""},
        {";A,1,2,3,4,56", "A1234", "56"},
        {"A,1,2,3,4,5", "A12345", ""},
    };
    for (const auto &[patterns, typed, next] : cases)
        EXPECT_EQ(getNumbersBy(QString(patterns).split(';'), typed), next) << patterns << " after " << typed;
}

TEST_F(Plates, OfOnesOwnFromTheCityToTheCertificate)
{
    QTemporaryDir folder;
    const QString photo = folder.filePath("invoice.png");
    Image::named("news_banner").pixels().save(photo);
    qputenv("QIRO_CAMERA", photo.toUtf8());
    enter();
    go(openPlateChoice);
    ASSERT_TRUE(person.waitFor("南京市"));
    person.look("plates_city");
    person.tap("下一步");

    ASSERT_TRUE(person.waitFor("南京市公安局交通管理局车辆管理所"));
    person.tap("南京市公安局交通管理局车辆管理所");
    ASSERT_TRUE(person.waitFor("江宁车辆管理所"));
    person.tap("江宁车辆管理所");
    ASSERT_TRUE(person.waitFor("溧水区"));
    person.tap("溧水区");
    ASSERT_TRUE(person.waitFor("江宁车辆管理所/溧水区"));
    person.look("plates_office");
    readQuickly();
    person.tap("下一步");
    agreeToNotice();

    arriveAt("预选车牌号");
    person.look("plates_owner");
    person.fill("请输入车辆识别代号", vehicle.chopped(1));
    person.scrollTo("下一步");
    person.tap("下一步");
    EXPECT_TRUE(person.waitFor("车辆识别代号长度必须为17个字符"));
    person.scrollTo("请输入发票代码");
    person.fill(vehicle.chopped(1), vehicle.toLower());
    person.fill("请输入发票代码", "132001723001");
    person.fill("请输入发票号码", "00001234");
    person.scrollTo("下一步");
    person.tap("下一步");
    ASSERT_TRUE(person.waitFor("请再次确认是否正确"));
    person.look("plates_confirm_vehicle");
    person.tap("确定");

    arriveAt("上传发票照片");
    person.tap("下一步");
    EXPECT_TRUE(person.waitFor("请选择发票照片"));
    person.look("plates_invoice");
    person.tap(QPointF(person.look().width() / 2.0, 330));
    person.tap("拍照");
    person.tap(QPointF(person.look().width() / 2.0, person.look().height() - 48.0));
    person.scrollTo("下一步");
    person.tap("下一步");

    arriveAt("确认信息");
    person.look("plates_details");
    person.scrollTo("请输入图形验证码");
    person.fill("请输入图形验证码", "0");
    person.scrollTo("下一步");
    person.tap("下一步");
    EXPECT_TRUE(person.waitFor("验证码错误"));
    person.fill("0", captcha());
    person.tap("下一步");
    arriveAt("手机验证");
    person.tap("获取验证码");
    EXPECT_TRUE(person.waitFor("重新发送("));
    person.look("plates_phone");
    provePhone();
    person.look("plates_ways");

    setTimerSpeed(3);
    person.tap("自编选号");
    arriveAt("自编选号");
    ASSERT_TRUE(person.waitFor("验证并确认("));
    EXPECT_FALSE(isEnabled("B")) << "numbers of this office begin with another letter";
    typeNumber("AK73");
    person.look("plates_own");
    typeNumber("52");
    EXPECT_FALSE(isEnabled("验证并确认"));
    ASSERT_TRUE(person.waitUntil([this] { return isEnabled("验证并确认"); }, 10));
    person.tap("验证并确认");
    arriveAt("选号完成");
    EXPECT_TRUE(person.waitFor("苏AK7352"));
    person.look("plates_certificate");
    person.scrollTo("请携带本凭证");
    EXPECT_TRUE(person.waitUntil([this] { return readCode(person.look(), CodeKind::Square).contains("苏AK7352"); }));
    person.look("plates_certificate_end");
    top().back();
    arriveAt("首页");

    // From now on the way in leads to the certificate.
    enterByTheTile();
    EXPECT_TRUE(person.waitFor("苏AK7352"));
    top().back();
    go(openPlateCertificate, "苏A");
    EXPECT_TRUE(person.waitFor("苏AK7352"));
    EXPECT_EQ(world.applications.last().plate, "苏AK7352");
}

TEST_F(Plates, BelongToTheCityAndOfficeOfTheOwnersHome)
{
    enter();
    go(openPlateChoice);
    const auto pickCity = [this](const QString &now, const QString &province, const QString &city) {
        ASSERT_TRUE(person.waitFor(now));
        person.tap(now);
        ASSERT_TRUE(person.waitFor(province));
        person.waitUntilGone("加载中...");
        person.tap(province);
        ASSERT_TRUE(person.waitFor(city));
        person.tap(city);
        ASSERT_TRUE(person.waitFor("下一步"));
        person.tap("下一步");
    };
    pickCity("南京市", "江苏省", "南通市");
    ASSERT_TRUE(person.waitFor("选择车管所"));
    person.tap("选择车管所");
    EXPECT_TRUE(person.waitFor("该地暂无可选的车管所"));
    top().back();

    pickCity("南通市", "浙江省", "杭州市");
    ASSERT_TRUE(person.waitFor("选择车管所")) << "without divisions nothing is chosen for him";
    person.tap("下一步");
    EXPECT_TRUE(person.waitFor("请选择车管所/行政区划"));
    person.tap("选择车管所");
    ASSERT_TRUE(person.waitFor("余杭车辆管理所"));
    person.tap("余杭车辆管理所");
    ASSERT_TRUE(person.waitFor("下一步"));
    readQuickly();
    person.tap("下一步");
    arriveAt("预选号牌业务须知");
    EXPECT_EQ(platform->last("/appvehxh/checkhd").data,
              QJsonObject({{"glbm", "330110"}, {"xzqh", "000000"}, {"fzjg", "浙A"}}));
}

TEST_F(Plates, AreDrawnByShakingThePhone)
{
    resume();
    person.tap("随机选号");
    arriveAt("随机选号");
    person.tap(QPointF(person.look().width() - 28.0, 132));
    EXPECT_TRUE(person.waitFor("请在180秒内确认是否选择并【确认选号】"));
    person.look("plates_shake_help");
    person.tap("确定");
    person.look("plates_shake");
    setAnimationsEnabled(true);
    shake();
    person.tap("自编选号");
    person.wait(2.2);
    EXPECT_EQ(platform->count(drawPath), 0) << "nobody waits for numbers on another screen";
    top().back();
    arriveAt("选号方式");
    person.wait(0.5);
    person.tap("随机选号");
    arriveAt("随机选号");
    person.wait(0.5);
    person.tap("号牌号码中不包含4");
    shake();
    person.wait(0.3);
    shake();
    person.look("plates_shaking");
    ASSERT_TRUE(person.waitFor("距离确认号牌还剩"));
    EXPECT_EQ(platform->count(drawPath), 1);
    EXPECT_EQ(platform->last(drawPath).data, QJsonObject({{"hpzl", "02"}, {"excludeFour", 1}, {"cancelBefore", 1}}));
    EXPECT_TRUE(person.waitFor("179"));
    EXPECT_TRUE(person.waitFor("确认选号"));
    setAnimationsEnabled(false);
    person.wait(0.6);
    EXPECT_FALSE(isEnabled("确认选号"));
    person.tap(drawnNumber());
    EXPECT_TRUE(isEnabled("确认选号"));
    person.look("plates_drawn");

    drawNumbers();
    EXPECT_FALSE(isEnabled("确认选号")) << "nothing of the new set is picked";
    const QString number = drawnNumber();
    person.tap(number);
    platform->delay(confirmPath, 300ms);
    person.tap("确认选号");
    shake();
    arriveAt("选号完成");
    EXPECT_TRUE(person.waitFor("苏" + number));
    EXPECT_EQ(platform->count(drawPath), 2) << "a shake during the confirmation must not give the number up";
}

TEST_F(Plates, StayWithTheUserUntilTheirTimeIsOver)
{
    resume();
    person.tap("随机选号");
    arriveAt("随机选号");
    drawNumbers();
    const QString number = drawnNumber();

    platform->refuse(drawPath);
    shake();
    EXPECT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
    EXPECT_TRUE(person.waitFor(number)) << "the last set comes back";
    platform->allow(drawPath);

    // They wait for him outside of the choice, and their time runs on while the phone sleeps.
    leaveAndReturn();
    EXPECT_TRUE(person.waitFor(number));
    const int before = secondsLeft();
    QThread::sleep(3);
    person.wait(0.1);
    EXPECT_LE(secondsLeft(), before - 3);
    const HeldNumbers afterAnotherStart(user, IssuingOffice::ofUser());
    EXPECT_TRUE(afterAnotherStart.numbers().contains(number));
    EXPECT_NEAR(afterAnotherStart.secondsLeft(), secondsLeft(), 1);

    platform->cutOff(drawPath);
    shake();
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    EXPECT_TRUE(person.reads("1")) << "the platform has drawn, so a chance is gone";
    EXPECT_FALSE(person.waitFor(number, 0.3)) << "and so are the numbers before";
    platform->allow(drawPath);

    platform->answerWith(drawPath, QJsonObject{{"randCount", "0"}, {"hphms", "A10001,A10002,"}});
    drawNumbers();
    const int draws = platform->count(drawPath);
    shake();
    EXPECT_TRUE(person.waitFor("您已经进行过随机选号，且随机机会已用完。"));
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("A10002"));
    EXPECT_EQ(platform->count(drawPath), draws);

    // Elsewhere in the choice they wait for him.
    person.tap("自编选号");
    arriveAt("自编选号");
    person.tap("随机选号");
    arriveAt("随机选号");
    EXPECT_TRUE(person.waitFor("A10002"));
    top().back();
    arriveAt("选号方式");
    EXPECT_EQ(platform->count(releasePath), 0);
}

TEST_F(Plates, ThatComeWhileTheUserIsAwayWaitForHim)
{
    resume();
    person.tap("随机选号");
    arriveAt("随机选号");
    platform->delay(drawPath, 500ms);
    shake();
    ASSERT_TRUE(person.waitUntil([this] { return platform->count(drawPath) == 1; }));
    top().back();
    arriveAt("选号方式");
    person.tap("随机选号");
    ASSERT_TRUE(person.waitFor("加载中..."));
    shake();
    arriveAt("随机选号");
    ASSERT_TRUE(person.waitFor("确认选号"));
    EXPECT_EQ(platform->count(drawPath), 1) << "a draw that is under way is not drawn twice";
    person.tap(drawnNumber());
    platform->cutOff(confirmPath); // the platform tells that it has given the number all the same
    person.tap("确认选号");
    arriveAt("选号完成");
}

TEST_F(Plates, ThatAreConfirmedAfterTheUserHasLeftLeadToTheCertificate)
{
    resume();
    person.tap("随机选号");
    arriveAt("随机选号");
    drawNumbers();
    person.tap(drawnNumber());
    platform->delay(confirmPath, 300ms);
    person.tap("确认选号");
    ASSERT_TRUE(person.waitUntil([this] { return platform->count(confirmPath) == 1; }));
    top().back();
    arriveAt("选号完成");
}

TEST_F(Plates, AreGivenBackOnceAfterTheirTime)
{
    resume();
    person.tap("随机选号");
    arriveAt("随机选号");
    setTimerSpeed(200); // their three minutes pass within a second
    drawNumbers();
    const QString number = drawnNumber();
    person.tap(number);
    platform->refuse(confirmPath);
    platform->delay(confirmPath, 1500ms);
    person.tap("确认选号");
    person.wait(1.2);
    EXPECT_EQ(platform->count(releasePath), 0) << "the platform may be giving one to the user right now";
    ASSERT_TRUE(person.waitUntil([this] { return platform->count(releasePath) == 1; }));
    EXPECT_EQ(platform->last(releasePath).data, QJsonObject({{"type", "2"}}));
    EXPECT_FALSE(isEnabled(number));
    EXPECT_FALSE(isEnabled("确认选号"));
    person.look("plates_expired");

    // Also when the user has gone.
    platform->allow(confirmPath);
    drawNumbers();
    top().back();
    top().back();
    arriveAt("首页");
    EXPECT_TRUE(person.waitUntil([this] { return platform->count(releasePath) == 2; }));
    person.wait(0.1);
    EXPECT_EQ(platform->count(releasePath), 2);
    EXPECT_TRUE(HeldNumbers(user, IssuingOffice::ofUser()).numbers().isEmpty());
}

TEST_F(Plates, OfOnesOwnCostAChanceAndAWaitEach)
{
    resume();
    platform->refuse(patternsPath);
    person.tap("自编选号");
    ASSERT_TRUE(person.waitFor("加载失败，点击重新加载"));
    arriveAt("自编选号");
    person.look("plates_own_failed");
    platform->allow(patternsPath);
    setTimerSpeed(50);
    person.tap("加载失败，点击重新加载");
    ASSERT_TRUE(person.waitFor("验证并确认("));
    const auto tryNumber = [this] {
        ASSERT_TRUE(person.waitUntil([this] { return isEnabled("验证并确认"); }));
        person.tap("验证并确认");
    };
    typeNumber("A12345"); // somebody drives with it
    tryNumber();
    ASSERT_TRUE(person.waitFor("号牌号码A12345不可选"));
    person.tap("确定");
    EXPECT_TRUE(person.sees("您的自编预选号牌机会还有2次"));

    platform->cutOff(ownPath);
    tryNumber();
    ASSERT_TRUE(person.waitFor("可能已经办理成功"));
    person.tap("确定");
    platform->allow(ownPath);
    platform->answerWith(ownPath, QJsonObject{{"errorinfo", ""}});
    tryNumber();
    EXPECT_TRUE(person.waitFor("数据未知错误"));
    EXPECT_EQ(top().title(), "自编选号");

    platform->answerWith(ownPath, QJsonObject{{"errorinfo", "该号码已被他人选定"}, {"validCount", "0"}});
    tryNumber();
    ASSERT_TRUE(person.waitFor("该号码已被他人选定"));
    person.tap("确定");
    person.wait(0.3); // longer than the wait before a try
    person.look("plates_locked");
    for (const auto key : {"A", "1", "清除", "验证并确认"})
        EXPECT_FALSE(isEnabled(key)) << key;
    top().back();
    arriveAt("选号方式");
    person.tap("自编选号");
    EXPECT_TRUE(person.waitFor("且自编机会已用完"));
    person.tap("确定");
}

TEST_F(Plates, SegmentsAreOpenToGuests)
{
    LocalCitySelection::choose("南京市", "苏A", platform->provinceUrl());
    go(openNumberSegments);
    ASSERT_TRUE(person.waitFor("每日9时起可选"));
    person.look("segments");
    EXPECT_EQ(platform->last(segmentsPath).text("glbm"), "320100");
    person.scrollTo(dateToDefaultStr(endOfMonth(QDate::currentDate()))); // perhaps some pages on
}

TEST_F(Plates, SegmentsOfAnotherCityLeaveTheChoiceAlone)
{
    resume();
    person.tap("号段公布");
    ASSERT_TRUE(person.waitFor("每日9时起可选"));
    const auto openFilter = [this] {
        tapBarButton();
        ASSERT_TRUE(person.waitFor("选择省市"));
    };
    const auto pickCity = [this](const QString &province, const QString &city) {
        person.tap("选择省市");
        ASSERT_TRUE(person.waitFor(province));
        person.waitUntilGone("加载中...");
        person.tap(province);
        ASSERT_TRUE(person.waitFor(city));
        person.tap(city);
        ASSERT_TRUE(person.waitFor("牌证发放机关"));
        person.waitUntilGone("加载中...");
    };

    openFilter();
    pickCity("浙江省", "杭州市");
    EXPECT_TRUE(person.waitFor("杭州市车辆管理所"));
    person.look("segments_filter");
    const int asked = platform->count(segmentsPath);
    person.tap("取消");
    EXPECT_EQ(platform->count(segmentsPath), asked);

    openFilter();
    EXPECT_TRUE(person.sees("南京市公安局交通管理局车辆管理所")) << "what was cancelled is forgotten";
    pickCity("浙江省", "杭州市");
    person.tap("牌证发放机关");
    person.tap("余杭车辆管理所");
    person.tap("确定");
    ASSERT_TRUE(person.waitFor("余杭车辆管理所投放"));
    EXPECT_EQ(platform->last(segmentsPath).text("glbm"), "330110");

    platform->refuse(segmentsPath);
    openFilter();
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("加载失败"));
    EXPECT_FALSE(person.sees("余杭车辆管理所投放")) << "of the last question";
    platform->allow(segmentsPath);

    openFilter();
    pickCity("江苏省", "南通市");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor(noSegments));

    platform->refuse(officesPath);
    openFilter();
    pickCity("江苏省", "无锡市");
    EXPECT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
    person.tap("确定");
    person.waitUntilGone("加载中...");
    EXPECT_FALSE(person.sees(noSegments)) << "nobody knows";

    top().back();
    arriveAt("选号方式");
    person.tap("自编选号");
    EXPECT_TRUE(person.waitFor("验证并确认("));
    EXPECT_EQ(platform->last(patternsPath).ticket["businessTypeFzjg"], "苏A");
}
