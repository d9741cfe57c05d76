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

} // namespace
