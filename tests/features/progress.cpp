#include "features/progress/progress.h"

#include "features/progress/BusinessProgressManger.h"
#include "features/progress/StepAction.h"
#include "tests/support/ScreenTest.h"

namespace {

const char listPath[] = "/process/getProcessList", parkedAt[] = "3201001000000003";

struct Progress : ScreenTest
{
    void openList()
    {
        enter();
        go(openProgress);
        person.settle();
    }
    void openApplication(const QString &name)
    {
        person.scrollTo(name);
        person.tap(name);
        ASSERT_TRUE(person.waitFor("进度详情"));
        person.settle();
        person.wait(0.4);
    }
    /// Opens what a step has to show, looks at it and goes back.
    void see(const QString &action, const QString &content, const QString &picture)
    {
        person.scrollTo(action);
        person.tap(action);
        ASSERT_TRUE(person.waitFor(content)) << action.toStdString();
        person.settle();
        person.wait(0.4);
        person.look(picture);
        top().back();
        ASSERT_TRUE(person.waitFor(action));
        person.wait(0.4);
    }
    void leave()
    {
        top().back();
        person.wait(0.4);
    }
};

BusinessProgressDetailModel application(const QString &gnid, const QString &letters, const QString &current)
{
    BusinessProgressDetailModel model{
        .pro = {.lsh = "1", .gnid = gnid, .ywzt = "L", .ywbz = letters, .dqbz = current, .kddh = "1"}};
    for (int step = 0; step < letters.size(); ++step)
        model.list += {.zt = letters[step] == current ? 1 : 0};
    return model;
}

/// What each step has to show, parted by commas.
QString actionsOf(const BusinessProgressDetailModel &model)
{
    QStringList actions;
    for (int step = 0; step < model.pro.ywbz.size(); ++step) {
        const StepAction *action = actionOf(model, step);
        actions += action ? action->text : "";
    }
    return actions.join(',');
}

} // namespace

TEST(StepActions, FollowFromTheBusinessAndHowFarItHasCome)
{
    const struct
    {
        const char *gnid, *letters, *current, *delivery, *actions;
    } cases[] = {
        {"1002", "ABCF", "F", "1", ",,,查看物流"},
        {"2001", "ABH", "H", "0", ",受理凭证,查看网点"},
        {"2001", "ABH", "A", "0", ",,"},
        {"2001", "ABH", "", "0", ",,"},
        {"2001", "BH", "X", "0", ","},
        {"2001", "FBH", "H", "1", ",,"}, // the first step never has any
        {"2001", "ABH", "H", "", ",受理凭证,查看网点"},
        {"2004", "ABC", "C", "1", ",,查看回执"},
        {"2016", "ABG", "G", "0", ",,查看凭证"},
        {"1001", "01", "1", "0", ",查看凭证"},
        {"1001", "012", "2", "0", ",,"},
    };
    for (const auto &[gnid, letters, current, delivery, actions] : cases) {
        auto model = application(gnid, letters, current);
        model.pro.sfyj = delivery;
        EXPECT_EQ(actionsOf(model), actions) << gnid << ' ' << letters << ' ' << current;
        model.pro.ywzt = "F";
        EXPECT_EQ(actionsOf(model), QString(model.pro.ywbz.size() - 1, ','));
    }
    auto chosenPlate = application("1001", "10", "1"); // its steps themselves say which one is under way
    chosenPlate.list = {{.zt = 0}, {.zt = 1}};
    EXPECT_EQ(actionsOf(chosenPlate), ",查看凭证");
    auto unsent = application("1002", "ABCF", "F");
    unsent.pro.sfyj = "1";
    unsent.pro.kddh = " ";
    EXPECT_EQ(actionsOf(unsent), ",,,");
    auto unfinished = application("2004", "ABC", "C");
    unfinished.pro.ywzt = "A";
    EXPECT_EQ(actionsOf(unfinished), ",,");
}

TEST_F(Progress, ListsTheNewestFirstAndWhatHasNoTimeLast)
{
    signIn();
    QJsonArray filed;
    for (const char *time : {"2016-03-01 09:00:00", "", "2016-03-02 08:00:00", "soon", "2016-02-28 23:59:59"})
        filed += QJsonObject{{"sqsj", time}, {"wwlsh", QString::number(filed.size())}};
    platform->answerWith(listPath, QJsonObject{{"pros", filed}});
    const auto reply = replyOf<QList<GetProcessResultDataPro>>(
        [](auto answer) { BusinessProgressManger::shared().fetchProgressList("苏A", false, answer); });
    QString order;
    for (const GetProcessResultDataPro &listed : reply.data)
        order += listed.wwlsh;
    EXPECT_EQ(order, "20413");
    EXPECT_EQ(platform->last(listPath).ticket["businessType"], "4");
}

TEST_F(Progress, LeadsFromEachStepToWhatItHasToShow)
{
    openList();
    person.look("progress_list");

    openApplication("补换号牌");
    EXPECT_TRUE(person.sees("上传的照片不清晰，请重新提交"));
    EXPECT_FALSE(person.sees("查看"));
    person.look("progress_returned");
    leave();

    openApplication("补换检验合格标志");
    person.look("progress_picked_up");
    see("受理凭证", "机动车业务受理凭证", "progress_certificate");
    see("查看网点", "南京市车辆管理所", "progress_station");
    leave();

    openApplication("补领驾驶证");
    see("受理凭证", "驾驶证号码", "progress_licence_certificate");
    leave();

    openApplication("补换行驶证");
    see("查看物流", "已签收", "progress_mail");
    platform->answerWith("/process/getProcessTraces", QJsonObject());
    see("查看物流", "暂无物流信息", "progress_mail_none");
    leave();

    openApplication("延期换证");
    see("查看回执", "延期换证回执", "progress_receipt");
    EXPECT_EQ(platform->last("/process/yqprint").ticket["gnid"], "2004");
}

TEST_F(Progress, OfAnotherPlaceTakesItsNameOnlyWithItsApplications)
{
    openList();
    ASSERT_TRUE(person.sees("补换号牌"));
    const auto choose = [this](const QString &city) {
        person.tap("以下数据来自");
        person.pick({"江苏省", "苏州市", city});
        person.settle();
        person.wait(0.4);
    };
    platform->refuse(listPath);
    choose("姑苏区");
    ASSERT_TRUE(person.waitFor("系统繁忙"));
    EXPECT_TRUE(person.sees("南京市"));
    EXPECT_TRUE(person.sees("补换号牌"));
    platform->allow(listPath);

    choose("姑苏区");
    ASSERT_TRUE(person.waitFor("预选号牌"));
    EXPECT_TRUE(person.sees("姑苏区"));
    openApplication("预选号牌");
    EXPECT_EQ(platform->last("/process/getProcess").office(), "苏E");
    person.tap("查看凭证");
    ASSERT_TRUE(person.waitFor("预选机动车号牌凭证"));
    EXPECT_TRUE(person.sees("苏E7K52Q"));
    top().back();
    EXPECT_TRUE(person.waitFor("进度详情")) << "no choice was left behind, only this page";
}

TEST_F(Progress, ShowsTheLastListUntilAnotherComes)
{
    openList();
    leave();
    platform->refuse(listPath);
    go(openProgress);
    ASSERT_TRUE(person.waitFor("系统繁忙"));
    EXPECT_TRUE(person.sees("补换号牌"));

    enterAs(otherUser);
    platform->allow(listPath);
    go(openProgress);
    EXPECT_TRUE(person.waitFor("您好，您没有网上业务办理进度。"));
    person.look("progress_none");
}

TEST_F(Progress, BeginsWithWhatWasJustSubmitted)
{
    enter();
    const QString number = world.file({.user = user, .office = "苏A", .function = "2003", .name = "补领驾驶证"});
    go(openSubmitted, Submitted{.style = BusinessStyle::LostLicence,
                                .name = "补领驾驶证",
                                .applicant = "李小雨",
                                .fzjg = "苏A",
                                .wwlsh = number});
    person.settle();
    person.tap("查看业务办理进度");
    ASSERT_TRUE(person.waitFor("第1步：【提交申请】"));
    const sandbox::Call asked = platform->last("/process/getProcess");
    EXPECT_EQ(asked.text("ywlb"), "2");
    EXPECT_EQ(asked.ticket["businessType"], "2");
}

TEST_F(Progress, OfAnOrderGoesOnWithItsPayment)
{
    WebView::standIn([](const QUrl &) { return std::optional<QString>("网上银行收银台"); });
    openList();
    openApplication("交通违法罚款");
    person.look("progress_order");
    person.tap(world.violation(parkedAt)->decision);
    ASSERT_TRUE(person.waitFor("公安交通管理简易程序处罚决定书"));
    person.settle();
    person.wait(0.4);
    leave();

    person.tap("在线支付");
    ASSERT_TRUE(person.waitUntil([this] { return top().title() == u"支付"; }));
    person.wait(0.4);
    world.violation(parkedAt)->state = sandbox::Violation::Paid;
    top().back();
    ASSERT_TRUE(person.waitFor("缴款成功"));
    EXPECT_FALSE(person.sees("在线支付"));
    leave();
    EXPECT_TRUE(person.waitUntilGone("待缴款")) << "the list hears of the payment";
}

TEST_F(Progress, OfAnOrderForTheBankLeadsThere)
{
    enter();
    go(openProgressOf, FiledApplication{"苏E", "4", world.violation("3205001000000011")->order, "3"});
    ASSERT_TRUE(person.waitFor("银行网点"));
    person.settle();
    person.wait(0.4);
    EXPECT_FALSE(person.sees("支付罚款"));
    person.look("progress_order_bank");
    person.tap("银行网点");
    EXPECT_TRUE(person.waitFor("工商银行新街口支行"));
}
