#include "tests/support/ScreenTest.h"
#include "ui/Form.h"
#include "ui/PhoneCodeRow.h"

namespace {

struct Codes : ScreenTest
{
};

TEST_F(Codes, GoToThePhoneOfTheAccount)
{
    enter();
    const auto screen = make<BaseViewController>();
    open(screen);
    const auto code = make<PhoneCodeRow>();
    code->sendFor(*screen, "1002", "苏A", "1");
    screen->add<Form>(screen->view()->bounds())->setSections({{.rows = {code}}});

    person.tap("获取验证码");
    person.fill("请输入手机验证码", "111111");
    EXPECT_TRUE(person.sees("重新发送"));
    const auto sent = platform->last("/userinfo/sjhm");
    EXPECT_EQ(sent.text("sjhm"), world.accounts[user].record.sjhm);
    EXPECT_EQ(sent.ticket["gnid"], "1002");
    EXPECT_EQ(sent.ticket["businessTypeFzjg"], "苏A");

    person.fill("111111", "123456");
    EXPECT_EQ(code->text(), "123456");
}

} // namespace
