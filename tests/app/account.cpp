#include "core/MessageDBManager.h"
#include "platform/IconBadge.h"
#include "platform/NotificationCenter.h"
#include "platform/TabBarController.h"
#include "sandbox/World.h"
#include "tests/support/AppTest.h"

namespace {

struct AccountLife : AppTest
{
    sandbox::World &world = platform->state<sandbox::World>();

    void openRow(const QString &row) const
    {
        ASSERT_TRUE(person.tap("我的"));
        ASSERT_TRUE(person.scrollTo(row));
        ASSERT_TRUE(person.tap(row));
        person.wait(0.4);
        ASSERT_TRUE(person.waitUntilGone("加载中..."));
    }
};

TEST_F(AccountLife, ASuspendedUserComesBack)
{
    signInWithPattern();
    openRow("暂停账户");
    person.tap("获取验证码");
    ASSERT_TRUE(person.waitFor("重新发送"));
    person.fill("输入手机验证码", "123456");
    person.tap(Person::middleOf(*person.find("您将不能登录本系统")) + QPointF(0, 50));
    ASSERT_TRUE(person.waitFor("暂停完成"));
    EXPECT_TRUE(person.reads("暂停完成")) << "he knows what he did";
    EXPECT_TRUE(asksForSignIn());
    person.look("account_suspended");

    start();
    EXPECT_FALSE(isLocked()) << "nobody is left to unlock";
    openRow("启用账户");
    person.fill("请输入证件号码", user);
    person.fill("请输入姓名", "李小雨");
    person.fill("请输入登录密码", password);
    person.fill("请输入手机号码", "13800138000");
    person.tap("下一步");
    ASSERT_TRUE(person.waitFor("收到的短信验证码"));
    person.wait(0.4);
    person.fill("请输入手机验证码", "123456");
    person.tap("验证");
    ASSERT_TRUE(person.waitFor("账号启用成功"));
    EXPECT_TRUE(asksForSignIn());
    signInWithPattern();
    ASSERT_TRUE(person.tap("我的"));
    EXPECT_TRUE(person.waitFor("李小雨"));
    person.look("account_tab");
}

TEST_F(AccountLife, NothingOfAUserIsLeftForTheNext)
{
    signInWithPattern();
    RememberMe::savaData("picture", "qiroUserPhoto" + user);
    SecurityAuth &session = SecurityAuth::shared();
    ASSERT_TRUE(person.waitUntil([&] { return session.knowsBindings; }));
    session.setHost(Host::Directory, "http://elsewhere.cn/app/");

    PushMessageEntity message;
    message.title = "检验提醒";
    message.messageTarget = "SINGLE";
    message.ck = session.usernameCK();
    ASSERT_TRUE(MessageDBManager::sharedInstance().insertSingleMessageDataByEty(message));
    NotificationCenter::shared().post("reloadMyMessage");
    EXPECT_EQ(iconBadge(), 1);

    ASSERT_TRUE(person.tap("我的"));
    person.tap(QPointF(Person::usualPhone().width() - 22.0, 42));
    ASSERT_TRUE(person.waitFor("退出账号"));
    person.wait(0.4);
    platform->delay("/userinfo/appindex", std::chrono::milliseconds(500));
    const int asked = platform->count("/userinfo/appindex");
    NotificationCenter::shared().post("kReloadHomeData");
    ASSERT_TRUE(person.waitUntil([&] { return platform->count("/userinfo/appindex") > asked; }));
    person.tap("退出账号");
    ASSERT_TRUE(person.waitFor("请确认是否要退出"));
    person.wait(0.2);
    person.tap("确定");
    EXPECT_TRUE(asksForSignIn());
    person.wait(0.6); // for the late answer
    EXPECT_FALSE(session.loginFlag || session.knowsBindings || session.driverData);
    EXPECT_TRUE(session.currentCarArray.isEmpty());
    EXPECT_TRUE(session.userinfo.userinfo.xm.isEmpty());
    EXPECT_NE(session.host(Host::Directory), "http://elsewhere.cn/app/");
    EXPECT_FALSE(RememberMe::readData("qiroUserPhoto" + user));
    EXPECT_EQ(iconBadge(), 0);

    person.fill("请输入身份证明号码", otherUser);
    person.fill("请输入登录密码", password);
    person.tap("登录");
    ASSERT_TRUE(person.waitUntil([&] { return session.loginFlag; }));
    draw("0125");
    draw("0125");
    ASSERT_TRUE(isIn());
    ASSERT_TRUE(person.tap("我的"));
    EXPECT_TRUE(person.waitFor("王建国"));
    EXPECT_TRUE(session.currentCarArray.isEmpty());
    EXPECT_TRUE(MessageDBManager::sharedInstance().readMessage().isEmpty());
}

} // namespace
