#include "features/payments/AlipayManager.h"
#include "features/regions/LocalCitySelection.h"
#include "features/regions/regions.h"
#include "tests/support/ScreenTest.h"
#include "ui/NewPasswordRows.h"

using namespace std::chrono_literals;

namespace {

const QString ownPhone = "13800138000", // which the administration has on file
    otherPhone = "15912345678", code = "123456", newPassword = "Fresh2026";

struct Newcomer
{
    QString number, name, kind, plate = {};
};
const Newcomer driver{"320102199201011237", "赵明月", "驾驶人用户"};
const Newcomer owner{"320104198807152462", "周子涵", "车主用户", "a1c888"};

/// Somebody at the sign-in who can't sign in yet.
struct SignUp : ScreenTest
{
    SignUp()
    {
        startMapKit();
        putPhoneAt(nanjing);
        window = make<Window>();
        window->setRootViewController(make<NavigationController>(makeLoginViewController()));
        window->makeKeyAndVisible();
        person.waitFor("免登录模式");
    }
    ~SignUp() override { setPaymentApp({}); }

    /// Taps it as soon as it is there and nothing is being loaded or moved.
    void tap(const QString &text) const
    {
        ASSERT_TRUE(person.waitUntilGone("中..."));
        ASSERT_TRUE(person.waitFor(text, 0.5) || person.scrollTo(text));
        person.tap(text);
    }
    void fill(const QString &placeholder, const QString &text) const
    {
        ASSERT_TRUE(person.waitFor(placeholder)) << placeholder.toStdString();
        ASSERT_TRUE(person.scrollTo(placeholder));
        person.fill(placeholder, text);
    }
    void next() const { tap("下一步"); }

    void choosePlace(const QStringList &names) const
    {
        tap("注册省市");
        for (const QString &name : names)
            tap(name);
        ASSERT_TRUE(person.waitFor("电子邮箱"));
    }

    void fillFirstStep(const Newcomer &who, const QString &phone = ownPhone) const
    {
        tap("注册");
        fill("请输入证件号码", who.number);
        fill("请输入真实姓名", who.name);
        fill("请输入手机号码", phone);
        fill("请输入密码", newPassword);
        fill("请再次输入密码", newPassword);
        choosePlace({"江苏省", "无锡市"});
    }
    void fillSecondStep(const Newcomer &who) const
    {
        tap(who.kind);
        if (!who.plate.isEmpty())
            fill("请输入车牌号码", who.plate);
    }

    /// Goes back before the platform has answered, and yet hears of it.
    void leaveDuring(const QString &path, const QString &button, const QString &outcome)
    {
        platform->delay(path, 300ms);
        tap(button);
        ASSERT_TRUE(person.waitUntil([&] { return platform->count(path) == 1; }));
        stack().top().back();
        const ViewController &shown = top();
        EXPECT_TRUE(person.waitFor(outcome));
        EXPECT_EQ(&top(), &shown) << "a late answer leads nowhere";
    }

    void expectSignInWith(const Newcomer &who, const QString &with)
    {
        EXPECT_TRUE(person.waitFor("免登录模式"));
        EXPECT_EQ(stack().viewControllers().size(), 1U);
        EXPECT_TRUE(signIn(who.number, with).ok()) << who.name.toStdString();
        SecurityAuth::shared().becomeGuest();
    }
};

} // namespace

TEST_F(SignUp, EveryKindOfUserGetsAnAccount)
{
    RememberMe::setKeyChainWithValue(user, "qiroUserid");
    RememberMe::setKeyChainWithValue(password, "qiropassword");
    const Newcomer learner{"32010619970412102X", "钱多多", "初次申领机动车驾驶证学员"};
    const Newcomer buyer{"320115200106302017", "孙小圣", "新车车主用户"};
    for (const Newcomer &who : {driver, owner, learner, buyer}) {
        SCOPED_TRACE(who.name.toStdString());
        fillFirstStep(who);
        person.look("signup_one");
        next();
        fillSecondStep(who);
        person.wait(0.3);
        person.look("signup_two_" + who.number.right(4));
        next();
        ASSERT_TRUE(person.waitFor("请输入138****8000收到的短信验证码"));
        tap("获取验证码");
        EXPECT_TRUE(person.waitFor("重新发送"));
        person.wait(0.4);
        person.look("signup_three");
        fill("请输入手机验证码", "111111");
        tap("完成注册");
        EXPECT_TRUE(person.waitFor("验证码错误"));
        fill("111111", code);
        tap("完成注册");
        EXPECT_TRUE(person.waitFor("注册成功，请登录"));
        person.wait(0.4);
        person.look("signup_done");
        EXPECT_TRUE(RememberMe::keyChainByKey("qiroUserid").isNull());
        EXPECT_TRUE(RememberMe::keyChainByKey("qiropassword").isNull());
        expectSignInWith(who, newPassword);
    }
    EXPECT_EQ(platform->last("/user/checkuserveh").text("hphm"), "苏A1C888");
    EXPECT_EQ(platform->last("/user/checksfzmhm").text("fzjg"), "苏B");
}

TEST_F(SignUp, TheFirstStepSaysWhatIsWrong)
{
    fillFirstStep({user, "李小雨", ""});
    const struct
    {
        QString placeholder, text, fault, right;
    } faults[] = {
        {user, "320106198511234024", "证件号码格式不正确", user},
        {ownPhone, "23800138000", "手机号码格式错误", ownPhone},
        {"请输入电子邮箱", "someone@home", "邮箱格式错误", "someone@example.com"},
    };
    for (const auto &[placeholder, text, fault, right] : faults) {
        fill(placeholder, text);
        next();
        EXPECT_TRUE(person.waitFor(fault)) << fault.toStdString();
        fill(text, right);
    }
    const QString dots(newPassword.size(), u'●');
    fill(dots, "12345678"); // the last of the two
    next();
    EXPECT_TRUE(person.waitFor("两次输入的密码不一致"));
    EXPECT_EQ(platform->count("/user/checksfzmhm"), 0);
    fill("●●●●●●●●", newPassword);
    next();
    EXPECT_TRUE(person.waitFor("该身份证明号码已注册"));
    person.look("signup_taken");

    tap("我同意");
    next();
    EXPECT_EQ(platform->count("/user/checksfzmhm"), 1) << "nobody registers without the agreement";
    WebView::standIn([](const QUrl &page) { return std::optional(page.path()); });
    tap("服务协议");
    EXPECT_TRUE(person.waitFor("/m/static/page/58858.html"));
}

TEST_F(SignUp, NamesOfTwoPartsAndOtherDocumentsAreTaken)
{
    fillFirstStep({"苏军字第1234x", "错", ""});
    tap("证件类型");
    tap("C军官");
    tap("我的姓名中含有");
    person.wait(0.3);
    person.look("signup_point");
    fill("请输入名", "阿依古丽");
    fill("请输入姓", "买买提");
    next();
    ASSERT_TRUE(person.waitFor("驾驶人用户"));
    const auto sent = platform->last("/user/checksfzmhm");
    EXPECT_EQ(sent.text("sfzmmc"), "C");
    EXPECT_EQ(sent.text("sfzmhm"), "苏军字第1234X");
    EXPECT_EQ(sent.text("xm"), "阿依古丽·买买提");
}

TEST_F(SignUp, ThePlaceOfThePhoneIsLookedUpToTheEnd)
{
    putPhoneAt(Coordinate{29.6, 91.1});
    fillFirstStep(driver);
    choosePlace({"西藏自治区 拉萨市"});
    EXPECT_TRUE(person.waitUntilGone("验证中..."));
    next();
    EXPECT_TRUE(person.waitFor("注册省市对应的服务器异常"));

    putPhoneAt(Coordinate{31.82, 117.23});
    platform->delay("/user/getCityByPositionNext", 400ms);
    tap("注册省市");
    tap("安徽省 合肥市");
    ASSERT_TRUE(person.waitUntil([&] { return platform->count("/user/getCityByPositionNext") == 1; }));
    EXPECT_TRUE(person.sees("验证中...")) << "the place isn't settled yet";
    EXPECT_TRUE(person.waitFor("安徽省合肥市"));
    EXPECT_EQ(platform->last("/user/getCityByPosition").text("csmc"), "合肥");
    EXPECT_EQ(SecurityAuth::shared().hostUrl(), platform->provinceUrl());
    EXPECT_FALSE(LocalCitySelection::isComplete());

    platform->cutOff("/user/getCityByPositionNext");
    tap("注册省市");
    tap("安徽省 合肥市");
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    next();
    EXPECT_TRUE(person.waitFor("驾驶人用户")) << "the place that was chosen before stays";
}

TEST_F(SignUp, ALateSearchForAnAccountMovesNoRegistration)
{
    platform->delay("/user/forgetPassHost", 600ms);
    fill("请输入身份证明号码", user);
    tap("忘记密码?");
    fill("请输入姓名", "李小雨");
    next();
    stack().top().back();
    tap("注册");
    person.wait(0.8);
    EXPECT_EQ(platform->count("/user/forgetPassHost"), 1);
    EXPECT_EQ(SecurityAuth::shared().hostUrl(), "");
}

TEST_F(SignUp, WhoeverGoesBackFindsWhatHeTyped)
{
    fillFirstStep(owner, otherPhone);
    next();
    tap(owner.kind);
    next();
    EXPECT_TRUE(person.waitFor("请输入号牌号码"));
    fill("请输入车牌号码", owner.plate);
    stack().top().back();
    ASSERT_TRUE(person.waitFor(owner.number));
    fill(otherPhone, ownPhone);
    next();
    ASSERT_TRUE(person.waitFor("A1C888"));
    next();
    EXPECT_TRUE(person.waitFor("完成注册"));
}

TEST_F(SignUp, AnotherPhoneNumberIsTakenFromWhoProvesHisIdentity)
{
    fillFirstStep(owner, otherPhone);
    next();
    fillSecondStep(owner);
    next();
    ASSERT_TRUE(person.waitFor("是否更改档案中的手机号码"));
    person.look("signup_differs");
    QString authorised;
    PaymentAppAnswer answer{.memo = "用户取消了授权"};
    setPaymentApp([&](const QString &info, const PaymentAppReply &reply) {
        authorised = info;
        reply(answer);
    });
    readQuickly();
    person.tap("确定");
    agreeToNotice();
    EXPECT_TRUE(person.waitFor("用户取消了授权"));
    person.look("signup_notice");
    answer = {.result = "auth_code=9f2a"};
    person.tap("阅读并同意");
    EXPECT_TRUE(person.waitFor("修改并完成注册"));
    EXPECT_TRUE(authorised.contains(owner.number));
    EXPECT_EQ(platform->last("/userinfo/requestIdentityAccess").text("auth_code"), "9f2a");
    person.wait(0.4);
    person.look("signup_phone");

    // The server may want the second step again.
    platform->refuse("/userinfo/modifySjhmAndRegister", "B100184", "手机号码已更改，请继续注册");
    const QString newPhone = "18612345678";
    fill(otherPhone, newPhone);
    fill("请输入手机验证码", "12345");
    tap("修改并完成注册");
    EXPECT_TRUE(person.waitFor("验证码必须是6位数的数字"));
    fill("12345", code);
    tap("修改并完成注册");
    ASSERT_TRUE(person.waitFor("初次申领机动车驾驶证学员"));
    EXPECT_TRUE(person.sees("手机号码已更改，请继续注册"));

    // Now he is known.
    platform->allow("/userinfo/modifySjhmAndRegister");
    next();
    ASSERT_TRUE(person.waitFor("是否更改档案中的手机号码"));
    person.tap("确定");
    ASSERT_TRUE(person.waitFor("修改并完成注册"));
    tap("获取验证码");
    EXPECT_TRUE(person.waitFor("重新发送"));
    fill("请输入手机验证码", code);
    tap("修改并完成注册");
    EXPECT_TRUE(person.waitFor("注册成功，请登录"));
    EXPECT_EQ(world.vehicles["苏A1C888"].contact.phone, newPhone);
    expectSignInWith(owner, newPassword);
}

TEST_F(SignUp, AForgottenPasswordIsReplacedWithTheHelpOfThePhone)
{
    fill("请输入身份证明号码", user);
    tap("忘记密码?");
    fill("请输入姓名", "李大雨");
    next();
    EXPECT_TRUE(person.waitFor("用户不存在或姓名不正确"));
    fill("李大雨", "李小雨");
    person.look("recovery_one");
    next();
    ASSERT_TRUE(person.waitFor("请输入138****8000收到的短信验证码"));
    tap("获取验证码");
    ASSERT_TRUE(person.waitFor("重新发送"));

    // The countdown belongs to the screen that was closed.
    stack().top().back();
    ASSERT_TRUE(person.waitFor("李小雨"));
    next();
    ASSERT_TRUE(person.waitFor("获取验证码"));
    fill("请输入手机验证码", "654321");
    next();
    EXPECT_TRUE(person.waitFor("验证码错误"));
    person.look("recovery_two");
    fill("654321", code);
    next();

    fill("请输入新密码", "12345678");
    tap("确定");
    EXPECT_TRUE(person.waitFor(passwordRule));
    fill("●●●●●●●●", newPassword);
    fill("请再次输入新密码", newPassword);
    person.look("recovery_three");
    tap("确定");
    EXPECT_TRUE(person.waitFor("修改成功，请重新登录"));
    expectSignInWith({user, "", ""}, newPassword);
}

TEST_F(SignUp, WhoeverLeavesTheLastStepHearsOfItsSuccess)
{
    fillFirstStep(driver);
    next();
    ASSERT_TRUE(person.waitFor(driver.kind));
    next();
    fill("请输入手机验证码", code);
    leaveDuring("/user/checkcodesave", "完成注册", "注册成功，请登录");
    stack().popToRoot();

    fill("请输入身份证明号码", driver.number);
    tap("忘记密码?");
    fill("请输入姓名", driver.name);
    next();
    fill("请输入手机验证码", code);
    next();
    const QString another = "Another2026";
    fill("请输入新密码", another);
    fill("请再次输入新密码", another);
    leaveDuring("/user/findpasssave", "确定", "修改成功，请重新登录");
    stack().popToRoot();
    expectSignInWith(driver, another);
}
