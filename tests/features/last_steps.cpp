#include "features/progress/progress.h"
#include "features/vehicle_business/vehicle_business.h"
#include "tests/support/ScreenTest.h"
#include "ui/CljyXzViewController.h"
#include "ui/ConfirmController.h"
#include "ui/FormRows.h"
#include "ui/SubmittedHeader.h"

namespace {

struct Apply : Submission<"/vehBhl/numberPlate/saveflows", "补换号牌", applications, QString>
{
};

struct ApplyController : ConfirmController
{
    explicit ApplyController(const ConfirmCode &code, const QString &title = "确认提交")
        : ConfirmController(code, title)
    {
        setBackToHome(true);
    }

    std::vector<FormSection> facts() override
    {
        return {{.rows = {make<ValueRow>("申请业务", "补领号牌"), make<ValueRow>("号牌号码", "苏A8Q66D")}},
                {.rows = {make<ValueRow>("玄武分所", "中山东路1号")}, .title = "号牌自取网点"}};
    }
    void submit(const QString &code) override
    {
        request<Apply>(BaseParam{}, Ticket{.yzm = code}, submittedOnce([this](const QString &number) {
                           openSubmitted(*this, {.style = BusinessStyle::PlateReplacement,
                                                 .name = "补领号牌",
                                                 .applicant = "李小雨",
                                                 .fzjg = "苏A",
                                                 .wwlsh = number,
                                                 .showRecord = [](auto &) {}});
                       }));
    }
};

struct LastSteps : ScreenTest
{
    LastSteps()
    {
        enter();
        platform->answerWith("/vehBhl/numberPlate/saveflows", QJsonValue("120240305000001"));
    }
};

TEST_F(LastSteps, AreConfirmedWithACodeOnce)
{
    go(openVehicleBusiness, BusinessStyle::PlateReplacement, QString("补换号牌"));
    open(make<ApplyController>(ConfirmCode{.functionId = "1002", .fzjg = "苏A", .type = "1"}));
    person.tap("获取验证码");
    ASSERT_TRUE(person.waitFor("重新发送("));
    EXPECT_EQ(platform->last("/userinfo/sjhm").ticket["businessTypeFzjg"], "苏A");
    person.fill("请输入手机验证码", "12345");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("请输入6位手机验证码"));
    EXPECT_EQ(platform->count("/vehBhl/numberPlate/saveflows"), 0);
    person.look("confirm");

    person.tap("12345");
    person.type("6");
    platform->refuse("/process/businotice");
    person.tap("确定");
    ASSERT_TRUE(person.waitFor("加载失败，点击重新加载"));
    person.look("submitted_page_failed");
    platform->allow("/process/businotice");
    person.pick({"加载失败，点击重新加载"});
    ASSERT_TRUE(person.waitFor("车辆管理所"));
    person.look("submitted_page");
    const sandbox::Call notes = platform->last("/process/businotice");
    EXPECT_EQ(notes.ticket["gnid"], "1002");
    EXPECT_EQ(notes.data["tzlx"], "2");
    top().back();
    EXPECT_EQ(stack().viewControllers().size(), 2) << "neither the form nor its button comes back";
}

TEST_F(LastSteps, AreNotTakenAgainByWhoeverWentBackToTheNotice)
{
    const QString path = "/vehBhl/numberPlate/saveflows";
    WebView::standIn([](const QUrl &) { return std::optional<QString>("须知"); });
    go(openVehicleBusiness, BusinessStyle::PlateReplacement, QString("补换号牌"));
    open(make<CljyXzViewController>(BusinessNotice{.businessStyle = BusinessStyle::PlateReplacement}));
    const ViewController &notice = top();
    const auto fillInAndConfirm = [this](const QString &code) {
        open(make<BaseViewController>());
        open(make<ApplyController>(ConfirmCode{.functionId = "1002"}));
        person.look();
        person.fill("请输入手机验证码", code);
        person.tap("确定");
    };
    platform->delay(path, std::chrono::seconds(2));
    fillInAndConfirm("123456");
    stack().popTo(notice, false);
    fillInAndConfirm("654321");
    EXPECT_TRUE(person.waitFor("此前的提交尚无结果，可能已经办理成功，请先到个人中心“网办进度”核实"));
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("补换号牌：已提交，请查看结果"));
    EXPECT_EQ(platform->count(path), 1);
    person.settle();
    EXPECT_EQ(stack().viewControllers().size(), 2) << "none of the forms is left to apply again";
}

TEST_F(LastSteps, TakeTheCodeOfAPictureOrOneOfAnyLength)
{
    open(make<ApplyController>(ConfirmCode{.fzjg = "苏A"}, "取消预约"));
    person.fill("请输入图片验证码", "ab1");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("请输入4位图片验证码"));
    person.look("confirm_picture");

    open(make<ApplyController>(ConfirmCode{.functionId = "2015", .placeholder = "请输入验证码", .anyLength = true}));
    person.look();
    person.fill("请输入验证码", "1");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("申请已提交成功"));
}

TEST_F(LastSteps, OfAnApplicationInTheSandboxFollowTheTime)
{
    const auto filed = [&](const QString &function, int minutesAgo, bool isPosted = true) {
        const QDateTime then = QDateTime::currentDateTime().addSecs(-60 * minutesAgo - 1);
        return *world.application(world.file({.user = user,
                                              .office = "苏A",
                                              .function = function,
                                              .isPosted = isPosted,
                                              .filedAt = then.toString("yyyy-MM-dd HH:mm:ss")}));
    };
    EXPECT_EQ(filed("1002", 0).currentStep(), 0);
    EXPECT_EQ(filed("1002", 2).waybill(), QString());
    EXPECT_FALSE(filed("1002", 3).waybill().isEmpty());
    EXPECT_EQ(filed("1002", 99, false).steps().last().letter, "H");
    EXPECT_TRUE(filed("2016", 99).isDone());
}

} // namespace
