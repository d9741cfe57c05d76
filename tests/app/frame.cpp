#include "app/CrashRecord.h"
#include "core/BaseServerUserinfoServices.h"
#include "core/HTTPClientManager.h"
#include "platform/ActionSheet.h"
#include "platform/Documents.h"
#include "platform/IconBadge.h"
#include "platform/Keychain.h"
#include "platform/OpenUrl.h"
#include "platform/PushChannel.h"
#include "platform/TabBarController.h"
#include "tests/support/AppTest.h"
#include "ui/CommonManager.h"
#include "ui/RootContainer.h"

namespace {

struct Frame : AppTest
{
    // Any request tells the app that its session is gone.
    void askForSomething() const { ask<BaseServerUserinfoServices>(BaseParam{}); }
};

TEST_F(Frame, ShowsTheGuideOnceThenTheStoredAdvert)
{
    setTimerSpeed(20);
    QImage red(40, 60, QImage::Format_RGB32);
    red.fill(Qt::red);
    QByteArray png;
    QBuffer buffer(&png);
    red.save(&buffer, "PNG");
    platform->answerWith("advert.png", sandbox::Answer::picture(png));
    platform->answerWith("/user/advert", QJsonObject{{"tpdz", platform->nationalUrl() + "advert.png"}, {"ljdz", ""}});

    startWithLaunchPictures();
    ASSERT_TRUE(person.waitFor("人车证 一手掌握"));
    person.look("guide");
    person.drag({300, 300}, {50, 300});
    ASSERT_TRUE(person.waitFor("违法罚款 在线处理"));
    person.drag({300, 300}, {50, 300});
    ASSERT_TRUE(person.waitFor("立即体验"));
    person.look("guide_end");
    person.tap("立即体验");
    ASSERT_TRUE(person.waitFor("请输入登录密码"));
    ASSERT_TRUE(person.waitUntil([&] { return platform->count("advert.png") > 0; }));
    person.wait(0.1);

    startWithLaunchPictures();
    ASSERT_TRUE(person.waitFor("跳过"));
    EXPECT_FALSE(person.sees("立即体验"));
    EXPECT_EQ(person.look("advert").pixelColor(180, 300), Qt::red);
    EXPECT_TRUE(person.waitUntilGone("跳过"));
    EXPECT_TRUE(asksForSignIn());
}

TEST_F(Frame, SaysOnceThatTheSessionIsLostAndLeadsToTheSignIn)
{
    struct Loss
    {
        void (Sandbox::*happen)();
        const char *message;
    };
    for (const Loss &loss :
         {Loss{&Sandbox::expireSessions, "登录已过期"}, {&Sandbox::signInElsewhere, "其他设备上登录"}}) {
        signInWithPattern();
        ActionSheet::show({}, {"0371-58858"}, {});
        (platform.get()->*loss.happen)();
        askForSomething();
        askForSomething();
        ASSERT_TRUE(person.waitFor(loss.message));
        person.doubleTap(Person::middleOf(*person.find("确定")));
        ASSERT_TRUE(person.waitUntilGone(loss.message)) << "the second request opened an alert of its own";
        EXPECT_TRUE(person.waitUntil([&] { return asksForSignIn(); }));
        EXPECT_TRUE(person.waitUntilGone("0371-58858"));
        EXPECT_TRUE(asksForSignIn()) << "the second tap opened what lies below";
        EXPECT_TRUE(SecurityAuth::shared().userinfo.userinfo.xm.isEmpty());
    }
}

TEST_F(Frame, SaysOnceThatTheNetworkIsAway)
{
    auto &gateway = HTTPClientManager::shared();
    for (int times = 0; times < 2; ++times) {
        gateway.setNetOnLine(false);
        gateway.setNetOnLine(true);
        gateway.setNetOnLine(false);
        ASSERT_TRUE(person.waitFor("网络连接不可用"));
        person.tap("确定");
        EXPECT_TRUE(person.waitUntilGone("网络连接不可用"));
        gateway.setNetOnLine(true);
    }
}

TEST_F(Frame, AnUpdateThatCannotBeFetchedSaysSo)
{
    QStringList opened;
    redirectUrls([&](const QString &address) { opened << address; });
    const sandbox::Answer answers[] = {sandbox::Answer::refusal("C100001", {}),
                                       QJsonObject{{"xzdz", "mailto:somebody?attach=/etc/passwd"}}};
    for (const auto &answer : answers) {
        platform->answerWith("/user/version", answer);
        CommonManager::shared().openStorePage();
        EXPECT_TRUE(person.waitFor("无法打开下载页面"));
        RootContainer::shared().signOut(); // takes the toast along
        EXPECT_FALSE(person.sees("无法打开下载页面"));
    }
    EXPECT_EQ(opened, QStringList());
    redirectUrls({});
}

TEST_F(Frame, ALockedSecretStoreKeepsNobodyOut)
{
    QFile::remove(settingsPath() + "/keychain.key");
    Keychain::standIn([](bool) { return std::nullopt; });
    startWithLaunchPictures();
    ASSERT_TRUE(person.waitFor("系统密钥库没有打开"));
    Screen::main().windows().back()->hide();
    person.look("locked_store");
    person.tap("知道了");
    EXPECT_TRUE(person.waitUntilGone("系统密钥库没有打开"));
    EXPECT_TRUE(asksForSignIn());
    Keychain::standIn({});
}

TEST_F(Frame, SendsTheRecordOfACrashOnceItCan)
{
    const QString record = "SEGV\n./qiro(+0x1234)";
    platform->refuse("/deviceInfo/writeCrashInfo", "C100001");
    ASSERT_TRUE(saveFile(documentsPath() + "/crash.txt", record.toUtf8()));
    start();
    ASSERT_TRUE(person.waitUntil([&] { return platform->count("/deviceInfo/writeCrashInfo") == 1; }));
    person.wait(0.1);
    EXPECT_EQ(earlierCrash(), record);

    platform->allow("/deviceInfo/writeCrashInfo");
    start();
    EXPECT_TRUE(person.waitUntil([] { return earlierCrash().isEmpty(); }));
    EXPECT_EQ(platform->last("/deviceInfo/writeCrashInfo").text("bcnr"), record);
}

TEST_F(Frame, RegistersThePhoneOnce)
{
    ASSERT_TRUE(person.waitUntil([&] { return platform->count("/deviceInfo/writeDeviceInfo") > 0; }));
    person.wait(0.1);
    const int sent = platform->count("/deviceInfo/writeDeviceInfo");
    start();
    person.wait(0.1);
    EXPECT_EQ(platform->count("/deviceInfo/writeDeviceInfo"), sent);

    // Where messages reach it is told once more.
    qputenv("QIRO_PUSH_KEY", "key");
    for (int starts = 0; starts < 2; ++starts) {
        start();
        ASSERT_TRUE(person.waitUntil([&] { return platform->count("/deviceInfo/writeDeviceInfo") == sent + 1; }));
        person.wait(0.1);
    }
    EXPECT_EQ(platform->count("/deviceInfo/writeDeviceInfo"), sent + 1);
    EXPECT_EQ(platform->last("/deviceInfo/writeDeviceInfo").text("bdchannelid"), PushChannel::shared().channelId);
    qunsetenv("QIRO_PUSH_KEY");
}

TEST_F(Frame, KeepsAMessageForWhoeverSignsInLater)
{
    kill();
    const QString message = R"({"messageType": "0", "title": "欢迎使用"})";
    EXPECT_TRUE(PushChannel::shared().receive(message)) << "it started the app";
    start();
    EXPECT_TRUE(PushChannel::shared().receive(message));
    EXPECT_FALSE(PushChannel::shared().receive("qiro58858://safepay"));
    EXPECT_EQ(iconBadge(), 0);
    signInWithPattern();
    EXPECT_TRUE(person.waitUntil([] { return iconBadge() == 2; }));
    AppLifecycle::enterBackground();
    EXPECT_TRUE(PushChannel::shared().receive(message));
    EXPECT_EQ(iconBadge(), 3);
    AppLifecycle::enterForeground();
}

} // namespace
