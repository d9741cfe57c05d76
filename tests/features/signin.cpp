#include "features/signin/signin.h"
#include "core/RememberMe.h"
#include "features/regions/LocalCitySelection.h"
#include "features/regions/regions.h"
#include "platform/AppLifecycle.h"
#include "platform/NavigationController.h"
#include "platform/OpenUrl.h"
#include "platform/Screen.h"
#include "platform/Window.h"
#include "sandbox/Sessions.h"
#include "tests/support/Person.h"
#include "tests/support/PlatformTest.h"
#include "tests/support/QuietFrame.h"

namespace {

using sandbox::Captchas;

struct SignIn : PlatformTest
{
    QuietFrame frame;
    const Person person;
    const std::shared_ptr<Window> window = make<Window>();

    void open()
    {
        window->setRootViewController(make<NavigationController>(makeLoginViewController()));
        window->makeKeyAndVisible();
        ASSERT_TRUE(person.waitFor("请输入登录密码"));
    }

    void fillIn(const QString &text, const QString &placeholder) const
    {
        ASSERT_TRUE(person.tap(placeholder));
        person.type(text);
    }

    void tryPassword(const QString &typed) const
    {
        fillIn(typed, "请输入登录密码");
        ASSERT_TRUE(person.tap("登录"));
    }

    /// At the right end of the row that shows this text.
    void tapEndOf(const QString &text) const
    {
        const View *row = person.waitFor(text);
        ASSERT_TRUE(row);
        person.tap(QPointF(Screen::main().points().width() - 30, Person::middleOf(*row).y()));
    }

    bool isLetIn() const
    {
        return person.waitUntil([&] { return frame.asked.contains("lock with fingerprint"); });
    }
};

} // namespace

TEST_F(SignIn, OpensTheAppAndRemembersTheUser)
{
    RememberMe::setObjectToRememberMeWithValue("012", "qiroGesturePassword");
    open();
    person.look("signin_empty");
    fillIn("32010619851123402", "请输入身份证明号码");
    person.type("3");
    person.type("9"); // there is no room for it
    fillIn(password, "请输入登录密码");
    person.look("signin_filled");
    ASSERT_TRUE(person.tap("登录"));
    EXPECT_TRUE(person.sees("登录中..."));
    person.look("signin_busy");
    ASSERT_TRUE(isLetIn());
    EXPECT_EQ(frame.asked, QStringList({"session", "new tabs", "home", "lock with fingerprint"}));
    EXPECT_TRUE(person.sees("登录成功"));

    EXPECT_TRUE(SecurityAuth::shared().loginFlag);
    EXPECT_EQ(RememberMe::keyChainByKey("qiroUserid"), user);
    EXPECT_EQ(RememberMe::keyChainByKey("qiropassword"), password);
    EXPECT_EQ(RememberMe::getObjectFromRememberMeByKey("qiroUserName"), "李小雨");
    EXPECT_EQ(RememberMe::getAccountHistoryList(), QStringList(user));
    EXPECT_EQ(RememberMe::getObjectFromRememberMeByKey("qiroGesturePassword"), "") << "it was another user's";
    EXPECT_EQ(LocalCitySelection::city(), "南京市");
    EXPECT_EQ(LocalCitySelection::url(), platform->provinceUrl());
}

TEST_F(SignIn, RefusesAPasswordWithABlankItself)
{
    open();
    fillIn(user, "请输入身份证明号码");
    tryPassword("with blank");
    EXPECT_TRUE(person.sees("输入的密码中不能包含空格"));
    EXPECT_EQ(platform->count("/ssoProxy/login"), 0);
}

TEST_F(SignIn, AsksForAPictureCodeAfterThreeFailures)
{
    open();
    fillIn(user, "请输入身份证明号码");
    tryPassword("wrong");
    for (int failures = 1; failures < 3; ++failures) {
        ASSERT_TRUE(person.waitUntilGone("登录中..."));
        EXPECT_TRUE(person.sees("用户名或密码错误"));
        EXPECT_FALSE(person.sees("请输入验证码"));
        ASSERT_TRUE(person.tap("登录"));
    }
    ASSERT_TRUE(person.waitFor("请输入验证码"));
    auto &shown = platform->state<Captchas>().shown;
    ASSERT_TRUE(person.waitUntil([&] { return !shown.isEmpty(); }));
    person.wait(0.2);
    person.look("signin_code");

    const QPointF codeField = Person::middleOf(*person.find("请输入验证码"));
    const int before = platform->count("/ssoProxy/login");
    ASSERT_TRUE(person.tap("登录"));
    EXPECT_EQ(platform->count("/ssoProxy/login"), before) << "without a code nothing is sent";

    person.tap(codeField);
    person.type(shown.first());
    person.tap("●●●●●");
    for (int i = 0; i < 5; ++i)
        person.press(Qt::Key_Backspace);
    tryPassword(password);
    EXPECT_TRUE(isLetIn());
}

TEST_F(SignIn, ShowsThePictureCodeAsSoonAsThePlatformWantsIt)
{
    open();
    fillIn("苏军字第1234", "请输入身份证明号码");
    platform->refuse("/ssoProxy/login", "B100002", "验证码错误");
    tryPassword(password);
    EXPECT_TRUE(person.waitFor("请输入验证码"));
    EXPECT_EQ(platform->last("/ssoProxy/login").ticket["username"], "苏军字第1234");
}

TEST_F(SignIn, EndsWhenThePhoneWasPutAwayForLong)
{
    open();
    fillIn(user, "请输入身份证明号码");
    platform->delay("/ssoProxy/login", std::chrono::milliseconds(300));
    tryPassword(password);
    AppLifecycle::enterBackground();
    AppLifecycle::enterForeground(lockAfterSeconds);
    EXPECT_TRUE(person.waitUntilGone("登录中..."));
    EXPECT_TRUE(frame.asked.isEmpty());
    EXPECT_FALSE(SecurityAuth::shared().loginFlag);
}

TEST_F(SignIn, SendsOldVersionsToTheNewOne)
{
    QString opened;
    redirectUrls([&](const QString &address) { opened = address; });
    platform->refuse("/ssoProxy/login", "C100020", "当前版本过低，请更新后使用");
    open();
    fillIn(user, "请输入身份证明号码");
    tryPassword(password);
    ASSERT_TRUE(person.waitFor("更新版本"));
    person.look("signin_update");
    person.tap("更新版本");
    EXPECT_TRUE(person.waitUntil([&] { return opened == "https://example.com/download"; }));
    redirectUrls({});
}

TEST_F(SignIn, OffersTheAccountsOfThisPhone)
{
    for (const QString &known : {user, otherUser, thirdUser, QString("11010119900307109X")})
        RememberMe::addToAccountHistory(known);
    RememberMe::setKeyChainWithValue(user, "qiroUserid");
    RememberMe::setKeyChainWithValue(password, "qiropassword");
    open();
    tapEndOf("请输入身份证明号码");
    ASSERT_TRUE(person.waitFor("320106********4023"));
    person.look("signin_history");

    tapEndOf("320106********4023");
    EXPECT_TRUE(person.waitUntilGone("320106********4023"));
    EXPECT_TRUE(RememberMe::keyChainByKey("qiropassword").isNull()) << "the stored user was forgotten";
    EXPECT_EQ(RememberMe::getAccountHistoryList().size(), 3);
    person.look("signin_history_deleted");
    EXPECT_FALSE(person.sees("出行事，掌上办"));
    tapEndOf("110101********109X");
    EXPECT_TRUE(person.waitFor("出行事，掌上办")) << "there is room for it again";

    ASSERT_TRUE(person.tap("110101********8515"));
    EXPECT_TRUE(person.waitUntilGone("440305********2312"));
    person.look("signin_history_chosen");
    person.tap("忘记密码?");
    ASSERT_TRUE(person.waitFor("请输入姓名"));
    EXPECT_TRUE(person.sees("110101********8515")) << "nobody reads the number of another account";
    person.fill("请输入姓名", "王小明");
    person.tap("下一步");
    EXPECT_TRUE(person.waitUntil([this] { return platform->count("/user/forgetPassHost") == 1; }));
    EXPECT_EQ(platform->last("/user/forgetPassHost").text("yhdh"), otherUser);
    person.waitUntilGone("验证中...");
    window->rootViewController()->frontmost().back();
    tryPassword(password);
    ASSERT_TRUE(isLetIn());
    EXPECT_EQ(platform->last("/ssoProxy/login").ticket["username"], otherUser);
}

TEST_F(SignIn, AnEditOfAMaskedNumberBeginsANewOne)
{
    const QString masked = "320106********4023";
    RememberMe::addToAccountHistory(user);
    open();
    const auto chooseAndEdit = [&](const QString &shown) {
        tapEndOf(shown);
        ASSERT_TRUE(person.waitFor(masked));
        person.tap(masked);
        ASSERT_TRUE(person.waitUntilGone(shown));
        person.tap(masked);
    };
    chooseAndEdit("请输入身份证明号码");
    person.press(Qt::Key_Backspace);
    EXPECT_TRUE(person.sees("请输入身份证明号码"));

    chooseAndEdit("请输入身份证明号码");
    person.type("a");
    EXPECT_TRUE(person.sees("A"));
    EXPECT_FALSE(person.sees(masked));

    chooseAndEdit("A");
    person.press(Qt::Key_A, Qt::ControlModifier);
    person.type("32");
    EXPECT_TRUE(person.sees("32"));
}

TEST_F(SignIn, LetsGuestsInOnceTheyHaveACity)
{
    open();
    ASSERT_TRUE(person.tap("免登录模式"));
    EXPECT_TRUE(person.waitFor("区域列表"));
    EXPECT_TRUE(frame.asked.isEmpty());

    LocalCitySelection::choose("南京市", "苏A", platform->provinceUrl());
    open();
    ASSERT_TRUE(person.tap("免登录模式"));
    EXPECT_EQ(frame.asked, QStringList({"no overlay", "home"}));
    EXPECT_FALSE(SecurityAuth::shared().loginFlag);
}

TEST_F(SignIn, SaysThatThereIsNoNetwork)
{
    open();
    fillIn(user, "请输入身份证明号码");
    platform->cutOff("/ssoProxy/login");
    tryPassword(password);
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    person.look("signin_offline");
    EXPECT_TRUE(RememberMe::keyChainByKey("qiroUserid").isNull());
    EXPECT_TRUE(RememberMe::getAccountHistoryList().isEmpty());
}
