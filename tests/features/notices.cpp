#include "platform/NavigationController.h"
#include "platform/Window.h"
#include "tests/support/Person.h"
#include "tests/support/PlatformTest.h"
#include "ui/CljyXzViewController.h"

namespace {

struct BusinessNoticeTest : PlatformTest
{
    BusinessNoticeTest()
    {
        WebView::standIn([](const QUrl &) { return std::nullopt; });
        window->setRootViewController(navigation);
        window->makeKeyAndVisible();
    }
    ~BusinessNoticeTest() override { window->hide(); }

    void open(BusinessNotice notice) { navigation->push(make<CljyXzViewController>(std::move(notice))); }

    const Person person;
    const std::shared_ptr<Window> window = make<Window>();
    const std::shared_ptr<NavigationController> navigation = make<NavigationController>(make<BaseViewController>());
};

TEST_F(BusinessNoticeTest, CanBeAgreedToOnlyAfterTimeToReadIt)
{
    signIn();
    setTimerSpeed(20);
    int agreed = 0;
    open({.businessStyle = BusinessStyle::ViolationHandling, .fzjg = "苏A", .agreed = [&](BaseViewController &) {
              ++agreed;
          }});
    ASSERT_TRUE(person.waitFor("苏A交通管理部门提示"));
    EXPECT_EQ(platform->last("/process/businotice").ticket["gnid"], "3001");
    ASSERT_TRUE(person.waitFor("阅读并同意("));
    person.tap("阅读并同意(");
    EXPECT_EQ(agreed, 0);
    ASSERT_TRUE(person.waitUntilGone("阅读并同意("));
    person.look("notice");
    person.tap("阅读并同意");
    EXPECT_EQ(agreed, 1);
}

TEST_F(BusinessNoticeTest, OpensOnlyForSomebodyWhoStillWaits)
{
    signIn();
    platform->answerWith("/user/geterrmsg", QJsonObject{{"html", ""}});
    ViewController &first = navigation->top();
    first.open(make<CljyXzViewController>(BusinessNotice{.businessStyle = BusinessStyle::Registration}));
    EXPECT_TRUE(person.waitFor("业务须知为空"));
    first.open(make<CljyXzViewController>(BusinessNotice{.businessStyle = BusinessStyle::Registration}));
    EXPECT_EQ(navigation->viewControllers().size(), 2) << "the person is elsewhere by now";
}

TEST_F(BusinessNoticeTest, ThatNobodyCouldReadIsNotAgreedTo)
{
    signIn();
    platform->refuse("/process/businotice", "C100001", "该业务暂停办理");
    bool agreed = false;
    open({.businessStyle = BusinessStyle::PlateReplacement, .fzjg = "苏A", .agreed = [&](BaseViewController &) {
              agreed = true;
          }});
    ASSERT_TRUE(person.waitFor("该业务暂停办理"));
    person.tap("阅读并同意");
    EXPECT_FALSE(agreed);
    platform->allow("/process/businotice");
    person.pick({"加载失败，点击重新加载"});
    EXPECT_TRUE(person.waitFor("苏A交通管理部门提示"));
    EXPECT_FALSE(person.sees("加载失败"));
}

} // namespace
