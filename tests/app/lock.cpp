#include "features/signin/signin.h"
#include "platform/Fingerprint.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "platform/Screen.h"
#include "platform/TextField.h"
#include "sandbox/World.h"
#include "tests/support/AppTest.h"
#include "ui/Alert.h"
#include "ui/BaseViewController.h"
#include "ui/RootContainer.h"
#include "ui/Toast.h"

using namespace std::chrono_literals;

namespace {

const QString pattern = "0125", otherPattern = "6784";
const QString setUp = "绘制解锁图案", drawAgain = "确认解锁图案", forgotten = "忘记手势密码",
              leaveAccount = "其他用户登录";

struct Lock : AppTest
{
    /// As the personal centre does it.
    void openChangeOfPattern() const { frontmost().navigationController()->push(makeChangeGesturePwdController()); }

    void giveLoginPassword(const QString &typed) const
    {
        person.fill("请输入登录密码", typed);
        ASSERT_TRUE(person.tap("下一步"));
        person.wait(0.01);
    }
};

} // namespace

TEST_F(Lock, TakesAPatternAtTheSignInAndAsksForItAtEveryStart)
{
    signInByHand();
    ASSERT_TRUE(person.waitFor(setUp));
    person.look("lock_setup");
    draw("012");
    EXPECT_TRUE(person.sees("图案太简单，请至少连接4个点"));
    person.look("lock_setup_short");
    draw(pattern);
    EXPECT_TRUE(person.sees(drawAgain));
    person.look("lock_setup_confirm");
    draw(otherPattern);
    EXPECT_TRUE(person.sees("与上次绘制图案不一致，请重新开始"));
    person.look("lock_setup_differs");
    draw(pattern);
    draw(pattern);
    EXPECT_TRUE(isIn());
    EXPECT_EQ(platform->count("/ssoProxy/login"), 1);

    start();
    ASSERT_TRUE(person.sees(forgotten));
    person.look("lock");
    draw(otherPattern);
    EXPECT_TRUE(person.sees("手势密码错误,还剩4次机会"));
    person.look("lock_wrong");
    EXPECT_FALSE(isIn());
    draw(pattern);
    EXPECT_TRUE(person.sees("登录中..."));
    person.look("lock_right");
    EXPECT_TRUE(person.waitUntil([&] { return isIn(); }));
    EXPECT_EQ(platform->count("/ssoProxy/login"), 2);
}

TEST_F(Lock, SignsOutAfterFiveWrongTries)
{
    signInWithPattern();
    start();
    for (int left = 4; left > 0; --left) {
        draw(otherPattern);
        EXPECT_TRUE(person.sees(QString("手势密码错误,还剩%1次机会").arg(left)));
    }
    draw(otherPattern);
    EXPECT_TRUE(person.sees("手势密码不正确,请重新登录"));
    EXPECT_TRUE(asksForSignIn());
    person.look("lock_signed_out");
    EXPECT_EQ(RememberMe::keyChainByKey("qiroUserid"), user);
    EXPECT_EQ(RememberMe::keyChainByKey("qiropassword"), "");
    EXPECT_EQ(RememberMe::getObjectFromRememberMeByKey("qiroGesturePassword"), "");

    start();
    EXPECT_FALSE(isLocked());
    EXPECT_FALSE(SecurityAuth::shared().loginFlag);
}

TEST_F(Lock, TriesARefusedPasswordOnlyOnce)
{
    signInWithPattern();
    start();
    platform->cutOff("/ssoProxy/login");
    draw(pattern);
    ASSERT_TRUE(person.waitFor("网络请求失败"));
    platform->allow("/ssoProxy/login");
    start();
    ASSERT_TRUE(isLocked()) << "a broken line says nothing about the password";
    platform->refuse("/ssoProxy/login");
    draw(pattern);
    ASSERT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
    platform->allow("/ssoProxy/login");
    start();
    ASSERT_TRUE(isLocked()) << "nor does a platform that is too busy to look at it";

    platform->state<sandbox::World>().accounts[user].password = "changed elsewhere";
    draw(pattern);
    ASSERT_TRUE(person.waitFor("用户名或密码错误"));
    start();
    EXPECT_FALSE(isLocked());
    EXPECT_EQ(RememberMe::keyChainByKey("qiropassword"), "");
}

TEST_F(Lock, ClosesTheAppThatWasLeftAlone)
{
    signInWithPattern();
    const int signIns = platform->count("/ssoProxy/login");
    beAwayFor(600);
    EXPECT_TRUE(isIn());
    beAwayFor(601);
    EXPECT_TRUE(isLocked());
    person.press(Qt::Key_Escape);
    EXPECT_TRUE(isLocked());
    draw(pattern);
    EXPECT_TRUE(isIn());
    EXPECT_EQ(platform->count("/ssoProxy/login"), signIns);

    const auto bill = make<NavigationController>(makeChangeGesturePwdController());
    frontmost().present(bill);
    const auto field = person.find("请输入登录密码");
    person.tap(*field);
    beAwayFor(601);
    person.type("typed blindly");
    EXPECT_EQ(static_cast<TextField *>(field)->text(), "");
    ASSERT_TRUE(person.tap(leaveAccount));
    EXPECT_TRUE(person.waitFor("免登录模式"));
    EXPECT_TRUE(person.waitUntilGone("下一步")) << "whatever was open is closed";
    ASSERT_TRUE(person.tap("免登录模式"));
    EXPECT_FALSE(asksForSignIn());
    EXPECT_FALSE(SecurityAuth::shared().loginFlag) << "a guest sees nothing of the last user";
}

TEST_F(Lock, KeepsWhatComesUpBehindItForTheOwner)
{
    const std::pair<const char *, std::function<void()>> locks[] = {
        {"after a sign-in", [&] { signInByHand(); }},
        {"after a long time away", [&] { beAwayFor(601); }},
        {"at a start", [&] { start(); }},
    };
    for (const auto &[when, lock] : locks) {
        SCOPED_TRACE(when);
        lock();
        int answers = 0;
        showAlert({.text = "是否解除绑定？", .answer = [&](int) { ++answers; }});
        person.wait(0.4);
        const QPointF button = Person::middleOf(*person.find("确定"));
        person.tap(button);
        EXPECT_EQ(answers, 0);
        draw(pattern);
        if (person.sees(drawAgain))
            draw(pattern);
        ASSERT_TRUE(person.waitUntil([&] { return isIn(); }));
        person.tap(button);
        EXPECT_EQ(answers, 1);
    }
}

TEST_F(Lock, KeepsAnUnknownOutcomeUntilItIsRead)
{
    signInWithPattern();
    const QString words = "罚款缴纳订单：网络请求失败，可能已经办理成功";
    Reply<Nothing> lost{.message = "网络请求失败，可能已经办理成功", .isUnknown = true, .deed = "罚款缴纳订单"};
    const auto page = make<BaseViewController>();
    auto answer = page->submitted([] {});
    beAwayFor(601);
    answer(lost);
    person.press(Qt::Key_Escape);
    EXPECT_NE(person.find(words)->window(), Screen::main().keyWindow().get()) << "whoever holds the phone";
    person.tap(leaveAccount);
    EXPECT_TRUE(asksForSignIn());
    person.wait(0.3);
    person.look("unknown_outcome_after_sign_out");
    EXPECT_TRUE(person.sees(words));
    person.tap("确定");
    EXPECT_TRUE(person.waitUntilGone(words));
}

TEST_F(Lock, LeavesWhatIsSaidBehindItToTheOwner)
{
    signInWithPattern();
    setTimerSpeed(10);
    beAwayFor(601);
    makeToastOnKeyWindow("绑定机动车：绑定完成");
    person.wait(0.7); // longer than a toast shows
    person.look("lock_toast_behind");
    EXPECT_NE(person.find("绑定完成")->window(), Screen::main().keyWindow().get());
    draw(pattern);
    EXPECT_TRUE(person.waitUntil([&] { return !isLocked(); }));
    EXPECT_TRUE(person.sees("绑定完成"));
    person.look("lock_toast");
    EXPECT_TRUE(person.waitUntilGone("绑定完成", 1));

    beAwayFor(601);
    makeToastOnKeyWindow("绑定机动车：绑定完成");
    person.tap(leaveAccount);
    EXPECT_TRUE(asksForSignIn());
    EXPECT_FALSE(person.sees("绑定完成"));
    setTimerSpeed(1);
}

TEST_F(Lock, OpensForNobodyWhoCameLater)
{
    signInWithPattern();
    start();
    platform->delay("/ssoProxy/login", 300ms);
    draw(pattern);
    ASSERT_TRUE(person.sees("登录中..."));
    beAwayFor(601);
    person.wait(0.6);
    EXPECT_TRUE(isLocked()) << "the answer belongs to whoever drew the pattern";
    EXPECT_FALSE(SecurityAuth::shared().loginFlag);
    draw(pattern);
    beAwayFor(601);
    draw(pattern); // with the earlier answer still on its way
    EXPECT_TRUE(person.waitUntil([&] { return isIn(); }));

    RootContainer::shared().signOut();
    person.look(); // lays the form out
    ASSERT_TRUE(person.tap("请输入登录密码"));
    person.type(password);
    beAwayFor(601);
    EXPECT_TRUE(person.sees("请输入登录密码")) << "a typed password waits for nobody";
}

TEST_F(Lock, LeavesGuestsNothingOfTheUser)
{
    signInWithPattern();
    start();
    platform->cutOff("/ssoProxy/login");
    draw(pattern);
    ASSERT_TRUE(person.waitFor("网络请求失败"));
    person.look(); // lays the form out
    const int news = platform->count("/sysquery/topHotnews");
    person.doubleTap(Person::middleOf(*person.find("免登录模式")));
    person.look("guest_after_double_tap");
    EXPECT_TRUE(person.sees("机动车业务")) << "the second tap of a double tap is not for the page behind";
    ASSERT_TRUE(person.waitUntil([&] { return platform->count("/sysquery/topHotnews") > news; }));
    EXPECT_EQ(platform->last("/sysquery/topHotnews").ticket["mobileSessionId"].toString(), "");
}

TEST_F(Lock, TakesANewPatternOnlyWhileItsOwnerIsThere)
{
    signInByHand();
    ASSERT_TRUE(person.sees(setUp));
    beAwayFor(601);
    EXPECT_TRUE(person.waitFor("请输入登录密码"));

    signInWithPattern();
    start();
    ASSERT_TRUE(person.tap(forgotten));
    person.fill("请输入登录密码", password.left(4));
    showAlert({.text = "behind the lock"});
    person.type(password.mid(4)); // goes on undisturbed
    ASSERT_TRUE(person.tap("下一步"));
    ASSERT_TRUE(person.waitFor(setUp));
    beAwayFor(601);
    EXPECT_TRUE(person.sees(forgotten)) << "the old pattern counts again";
}

TEST_F(Lock, ReplacesThePatternAfterThePasswordCheck)
{
    signInWithPattern();
    openChangeOfPattern();
    giveLoginPassword("Qiro2024 ");
    EXPECT_TRUE(person.sees("密码错误"));
    person.look("lock_password");
    person.press(Qt::Key_Backspace);
    ASSERT_TRUE(person.tap("下一步"));
    ASSERT_TRUE(person.waitFor(setUp));
    person.look("lock_change");
    draw(otherPattern);
    draw(otherPattern);
    EXPECT_FALSE(isLocked());
    EXPECT_FALSE(person.sees("下一步"));
    EXPECT_EQ(platform->count("/ssoProxy/login"), 1);

    start();
    draw(pattern);
    EXPECT_TRUE(person.sees("还剩4次机会"));
    draw(otherPattern);
    EXPECT_TRUE(person.waitUntil([&] { return isIn(); }));
}

/// Whatever the app was doing when it was killed, the next start lets nobody in who knows neither pattern nor password.
TEST_F(Lock, HoldsWhereverTheAppIsKilled)
{
    using Step = std::function<void()>;
    const Step first = [&] { draw(otherPattern); }, differing = [&] { draw("0364"); };
    const Step givePassword = [&] { giveLoginPassword(password); };
    const Step endPattern = [&] { signInWithPattern(); };
    const struct
    {
        const char *road;
        std::vector<Step> steps;
        bool hasPattern;
    } roads[] = {
        {"a first pattern", {[&] { signInByHand(); }, first, differing, first}, false},
        {"a change", {endPattern, [&] { openChangeOfPattern(); }, givePassword, first, differing, first}, true},
        {"a forgotten one",
         {[&] {
              signInWithPattern();
              start();
          },
          [&] { person.tap(forgotten); }, givePassword, first},
         true},
    };
    for (const auto &[road, steps, hasPattern] : roads)
        for (std::size_t killedAfter = 1; killedAfter <= steps.size(); ++killedAfter) {
            SCOPED_TRACE(QString("%1, killed after step %2").arg(road).arg(killedAfter).toStdString());
            for (const char *key : {"qiroGesturePassword", "qiroIsAutologin", "qiro_key_local_city"})
                RememberMe::setObjectToRememberMeWithValue({}, key);
            start();
            for (std::size_t step = 0; step < killedAfter; ++step)
                steps[step]();
            start();
            const int signIns = platform->count("/ssoProxy/login");
            draw(otherPattern);
            draw(otherPattern);
            person.wait(0.05);
            EXPECT_FALSE(SecurityAuth::shared().loginFlag);
            EXPECT_EQ(platform->count("/ssoProxy/login"), signIns);
            EXPECT_EQ(person.sees(forgotten), hasPattern);
            if (!hasPattern)
                continue;
            draw(pattern);
            EXPECT_TRUE(person.waitUntil([&] { return isIn(); })) << "the old pattern still counts";
        }
}

TEST_F(Lock, SignsOutWhereThereIsNothingToUnlockWith)
{
    signInWithPattern();
    RememberMe::setObjectToRememberMeWithValue("", "qiroGesturePassword");
    beAwayFor(601);
    EXPECT_TRUE(person.waitFor("请输入登录密码"));

    signInWithPattern();
    RememberMe::setObjectToRememberMeWithValue("", "qiroGesturePassword");
    start();
    EXPECT_TRUE(person.waitFor("请输入登录密码"));
    EXPECT_EQ(RememberMe::keyChainByKey("qiropassword"), "");
}

TEST_F(Lock, OpensForTheOwnersFinger)
{
    QList<FingerprintOutcome> fingers;
    int prompts = 0;
    Fingerprint::connect([&](const QString &, const Fingerprint::Reply &reply) {
        ++prompts;
        reply(fingers.isEmpty() ? FingerprintOutcome::Cancelled : fingers.takeFirst());
    });
    signInByHand();
    ASSERT_TRUE(person.sees("点击进行指纹解锁"));
    person.look("lock_finger");
    ASSERT_TRUE(person.waitUntil([&] { return prompts == 1; }));
    EXPECT_FALSE(SecurityAuth::shared().loginFlag && !isLocked());
    fingers = {FingerprintOutcome::NotRecognised, FingerprintOutcome::Accepted};
    const View *hint = person.find("点击进行指纹解锁");
    person.tap(Person::middleOf(*hint) - QPointF(0, 60));
    EXPECT_TRUE(person.waitUntil([&] { return isIn(); }));
    EXPECT_EQ(prompts, 3);

    start(); // without a pattern there is only the finger, or another user
    EXPECT_FALSE(person.sees("使用手势密码"));
    person.wait(0.6);
    EXPECT_EQ(prompts, 3) << "it waits for the launch pictures";
    fingers = {FingerprintOutcome::LockedOut};
    NotificationCenter::shared().post("showverifytouchid");
    ASSERT_TRUE(person.waitFor("验证失败次数过多"));
    person.look("lock_finger_locked");
    person.tap("确定");
    ASSERT_TRUE(person.waitUntilGone("验证失败次数过多"));
    ASSERT_TRUE(person.tap(leaveAccount));
    EXPECT_TRUE(person.waitFor("请输入登录密码"));
    EXPECT_EQ(RememberMe::keyChainByKey("qiroUserid"), "");

    signInByHand();
    ASSERT_TRUE(person.tap("使用手势密码"));
    person.look("lock_setup_sensor");
    draw(pattern);
    draw(pattern);
    ASSERT_TRUE(isIn());
    fingers = {FingerprintOutcome::Accepted};
    beAwayFor(601);
    EXPECT_FALSE(person.sees("点击进行指纹解锁")) << "the pattern was used last";
    person.look("lock_sensor");
    ASSERT_TRUE(person.tap("指纹登录"));
    EXPECT_TRUE(person.waitUntil([&] { return isIn(); }));
    Fingerprint::connect({});
}
