#include "features/violations/violations.h"

#include "features/payments/payments.h"
#include "features/violations/HandlingRule.h"
#include "features/violations/PaymentViewController.h"
#include "features/violations/VehicleViolations.h"
#include "platform/NotificationCenter.h"
#include "tests/support/ScreenTest.h"

namespace {

IllegalRecordModel record(const char *points, const QString &channel = "1")
{
    return {.wfjfs = points, .zfqd = channel};
}

TEST(HandlingRule, KeepsTheLicenceBelowTwelvePoints)
{
    struct Case
    {
        int score;
        bool oneAtATime;
        std::vector<const char *> selected;
        const char *points;
        bool mayJoin;
        int left; // before it joins
    };
    for (const auto &[score, oneAtATime, selected, points, mayJoin, left] : std::vector<Case>{
             {0, false, {}, "11", true, 11},
             {0, false, {}, "12", false, 11},
             {0, false, {"6", "3"}, "2", true, 2},
             {0, false, {"6", "3"}, "3", false, 2},
             {8, true, {}, "3", true, 3},
             {8, true, {}, "4", false, 3},
             {8, true, {"3"}, "3", true, 0}, // it takes the other's place
             {11, false, {}, "0", true, 0},
             {11, false, {}, "1", false, 0},
             {12, false, {}, "0", false, 0},
             {12, true, {}, "0", false, 0},
             {5, false, {"6"}, "", true, 0}, // no number counts nothing
         }) {
        QList<IllegalRecordModel> records;
        for (const char *each : selected)
            records.append(record(each));
        const HandlingRule rule{.score = score, .oneAtATime = oneAtATime};
        const QString refusal = rule.refusal(records, record(points));
        EXPECT_EQ(refusal.isEmpty(), mayJoin) << score << " and " << points;
        EXPECT_EQ(refusal.contains("超过12分"), !mayJoin);
        EXPECT_EQ(rule.pointsLeft(records), left) << score;
    }
}

TEST(HandlingRule, JoinsWhatIsPaidThroughOneChannel)
{
    const HandlingRule several, one{.oneAtATime = true};
    const QList selected{record("1", "1")};
    EXPECT_EQ(several.refusal(selected, record("1", "1")), "");
    EXPECT_EQ(several.refusal(selected, record("1", "2")), "该条违法与您选择的违法不能一起处理");
    EXPECT_TRUE(several.refusal(selected, record("11", "2")).contains("12分")) << "the points come first";
    EXPECT_EQ(one.refusal(selected, record("1", "2")), "");
}

TEST(VehicleViolations, StandInTheOrderOfWhatIsLeftToDo)
{
    const AllVioOneVehData data{.suv = {{.xh = "1", .clbj = "0"}, {.xh = "2", .clbj = "1"}, {.clbj = "0"}},
                                .vio = {{.wfdz = "paid", .jkbj = "1"}, {.wfdz = "unpaid", .jkbj = "0"}},
                                .force = {{.xh = "3", .cjbj = "1"}}};
    QStringList rows;
    for (const IllegalManagerModel &row : MyVioResultModel::of(data).resultArray)
        rows << row.xh + row.wfdz + ' ' + row.clbj + row.jkbj + (row.isCamera ? " camera" : "");
    EXPECT_EQ(rows, (QStringList{"3 21", "1 0 camera", " 0", "unpaid 10", "paid 11"}));
}

struct Handling : ScreenTest
{
    static constexpr const char *speeding = "应天大街高架", *wrongLane = "建宁路", *redLight = "汉中门大街",
                                *onBridge = "长江大桥北接线", *elsewhere = "无锡市太湖大道";
    const std::shared_ptr<int> listener = std::make_shared<int>();
    int homeReloads = 0;

    Handling()
    {
        NotificationCenter::shared().observe(listener, "kReloadHomeData", [this](auto &) { ++homeReloads; });
    }

    void openList(const QString &plate = "苏A8Q66D")
    {
        go(openViolationHandling);
        ASSERT_TRUE(person.waitFor(plate));
        person.tap(plate);
        ASSERT_TRUE(person.waitFor(plate + "违法"));
        ASSERT_TRUE(person.waitUntilGone("加载中..."));
    }
    void choose(const QString &place) const
    {
        person.scrollTo(place);
        person.tap(place);
    }
    /// Submits what is selected and accepts it, up to the question that comes last.
    void submitAndAccept()
    {
        readQuickly();
        person.tap("马上处理");
        agreeToNotice();
        ASSERT_TRUE(person.waitFor("确认处理"));
        person.scrollTo("我确认处罚");
        person.wait(0.4);
        person.look("handling_unaccepted");
        person.tap("我确认处罚");
    }
    void confirmTip(const QString &button)
    {
        person.scrollTo(button);
        person.tap(button);
        ASSERT_TRUE(person.waitFor("满分学习"));
        person.tap("确认");
    }
    /// As far as the page on which the order is paid.
    void goToPayment()
    {
        submitAndAccept();
        confirmTip("确认并支付");
        ASSERT_TRUE(person.waitFor("去缴款"));
        WebView::standIn([](const QUrl &address) { return std::optional("收银台 " + address.toString()); });
        person.fill("请输入手机验证码", "123456");
        person.tap("去缴款");
        ASSERT_TRUE(person.waitFor("收银台"));
    }
    void follow(const QString &link) const
    {
        View *page = person.find("收银台");
        while (!dynamic_cast<WebView *>(page))
            page = page->superview();
        static_cast<WebView *>(page)->follow(QUrl(link));
    }
    sandbox::Violation::State stateOf(const QString &place) const
    {
        return std::ranges::find_if(world.violations, [&](const auto &each) { return each.place.contains(place); })
            ->state;
    }
};

TEST_F(Handling, PaysForSeveralAtOnce)
{
    enter();
    openList();
    person.look("handling_list");
    EXPECT_TRUE(person.sees("您还可以处理8分的违法记录"));
    tapBarButton();
    ASSERT_TRUE(person.waitFor("处罚凭证暂时没有数据"));
    person.tap("确定");
    for (const char *place : {speeding, wrongLane})
        choose(place);
    EXPECT_TRUE(person.waitFor("马上处理(5分)"));
    choose(redLight);
    EXPECT_TRUE(person.waitFor("累计记分将超过12分")) << "3, 5 and 6 points";
    person.wait(0.4);
    person.look("handling_refused");
    const View *const refusal = person.find("累计记分将超过12分"), *const left =
                                                                       person.find("您还可以处理3分的违法记录");
    ASSERT_TRUE(left);
    EXPECT_LT(Person::middleOf(*refusal).y() + refusal->height() / 2, Person::middleOf(*left).y() - left->height() / 2)
        << "both can be read";

    submitAndAccept();
    person.look("handling_confirm");
    EXPECT_EQ(platform->last("/surveil/checkplcl").text("xhs"), "3201001000000005,3201001000000006");
    EXPECT_TRUE(person.sees("累计罚款：250元 记分：5分"));
    confirmTip("确认并支付");
    ASSERT_TRUE(person.waitFor("去缴款"));
    EXPECT_TRUE(person.sees("250元"));
    person.wait(0.4);
    person.look("handling_cashiers");
    person.tap("去缴款");
    EXPECT_TRUE(person.waitFor("请输入6位手机验证码"));
    EXPECT_EQ(platform->count("/surveil/wcbjk"), 0);

    WebView::standIn([](const QUrl &address) { return std::optional("收银台 " + address.toString()); });
    person.fill("请输入手机验证码", "123456");
    person.tap("农业银行");
    person.tap("去缴款");
    ASSERT_TRUE(person.waitFor("收银台"));
    EXPECT_EQ(platform->last("/surveil/wcbjk").text("cashierxh"), "03");
    world.orders.last().paid(world);
    homeReloads = 0;
    follow("objc://finished");
    ASSERT_TRUE(person.waitFor("您还可以处理3分的违法记录"));
    EXPECT_TRUE(person.waitFor(redLight));
    EXPECT_FALSE(person.sees(speeding));
    EXPECT_EQ(homeReloads, 1);
    EXPECT_EQ(stateOf(speeding), sandbox::Violation::Paid);
    ASSERT_TRUE(person.waitUntilGone("加载中..."));
    tapBarButton();
    EXPECT_TRUE(person.waitFor("决定书编号"));
}

TEST_F(Handling, KeepsWhatWasChosenOnALaterPage)
{
    for (int i = 1; i <= 12; ++i)
        world.violations.push_back({QString("32010010000001%1").arg(i, 2, 10, QChar('0')), "苏A8Q66D", sandbox::day(-1),
                                    QString("第%1街").arg(i), "违法停车", 50, 1});
    enter();
    openList();
    choose("第12街");
    ASSERT_TRUE(person.waitFor("马上处理(1分)"));
    const int asked = platform->count("/surveil/list");
    person.turnWheel({180, 300}, 5000);
    person.settle();
    person.drag({180, 200}, {180, 500}, 0.5);
    ASSERT_TRUE(person.waitUntil([&] { return platform->count("/surveil/list") > asked; }));
    person.settle();
    EXPECT_TRUE(person.sees("马上处理(1分)"));
    world.violation("3201001000000112")->state = sandbox::Violation::Decided;
    person.scrollTo("第11街");
    EXPECT_TRUE(person.waitFor("马上处理(0分)")) << "its page came without it";
}

TEST_F(Handling, MayBeLeftOnThePaymentPage)
{
    enter();
    openList();
    choose(onBridge);
    goToPayment();
    follow("http://bank.example/step");
    EXPECT_TRUE(person.waitFor("bank.example")) << "the page leads on";
    top().back();
    ASSERT_TRUE(person.waitUntilGone(onBridge)) << "it is handled, and still to pay";
    EXPECT_EQ(top().title(), "苏A8Q66D违法");
    EXPECT_EQ(stateOf(onBridge), sandbox::Violation::Decided);
    world.violation(world.orders.last().fines.firstKey())->state = sandbox::Violation::Paid; // as a fine
    person.settle();
    tapBarButton();
    EXPECT_TRUE(person.waitFor("已缴款")) << "nobody pays twice";
}

TEST_F(Handling, EndsWithTheDecisionWhereOnlyABankTakesTheFine)
{
    enter();
    openList();
    person.tap("异地违法");
    ASSERT_TRUE(person.waitFor(elsewhere));
    person.look("handling_elsewhere");
    person.tap("沪宁高速公路");
    ASSERT_TRUE(person.waitFor("该条违法需要去窗口处理"));
    person.look("handling_counter");
    person.tap("取消");
    choose(elsewhere);
    submitAndAccept();
    confirmTip("完成处理");
    EXPECT_TRUE(person.waitFor("请输入6位手机验证码"));
    person.fill("请输入手机验证码", "123456");
    confirmTip("完成处理");
    ASSERT_TRUE(person.waitFor("决定书编号"));
    EXPECT_FALSE(platform->last("/surveil/wcbjk").ticket.contains("data")) << "no cashier takes part";
    EXPECT_TRUE(person.sees(sandbox::day(15) + "（含）之前"));
    person.wait(0.4);
    person.look("handling_result");
    EXPECT_EQ(homeReloads, 1);
    top().back();
    EXPECT_TRUE(person.waitFor("异地违法"));
    EXPECT_TRUE(person.waitUntilGone(elsewhere));
    person.tap("本地违法");
    EXPECT_TRUE(person.waitFor("您还可以处理7分")) << "it counts here too";
}

TEST_F(Handling, TakesOneAtATimeWhereTheOfficeSaysSo)
{
    const QString plate = "粤BD66888";
    world.licences[thirdUser].record.ljjf = "5";
    world.violations.push_back(
        {"4403001000000012", plate, sandbox::day(-1), "滨海大道", "不按规定使用导向车道的", 100, 2, "粤B"});
    enterAs(thirdUser);
    openList(plate);
    person.tap("深南大道");
    EXPECT_TRUE(person.waitFor("您还可以处理0分的违法记录"));
    person.tap("滨海大道");
    EXPECT_TRUE(person.waitFor("马上处理(2分)"));
    person.tap("滨海大道");
    EXPECT_TRUE(person.waitFor("马上处理(0分)"));
    person.tap("马上处理");
    EXPECT_TRUE(person.waitFor("请选择要处理的违法信息"));
    EXPECT_EQ(platform->count("/surveil/checkplcl"), 0);
}

TEST_F(Handling, SaysWhatHappenedWhenTheNetworkIsLost)
{
    const QString list = "/surveil/list", check = "/surveil/checkplcl", confirm = "/surveil/confirm",
                  complete = "/surveil/wcbjk";
    enter();
    openList();
    choose(onBridge);
    choose(wrongLane);
    platform->cutOff(list);
    NotificationCenter::shared().post("reloadMyIllega");
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    EXPECT_TRUE(person.sees(onBridge)) << "what was there stays";
    platform->allow(list);

    choose(onBridge);
    platform->cutOff(check);
    person.tap("马上处理");
    EXPECT_TRUE(person.waitUntil([&] { return platform->count(check) == 1; }));
    EXPECT_TRUE(person.waitUntilGone("加载中..."));
    EXPECT_TRUE(person.sees("马上处理(1分)"));
    platform->allow(check);

    platform->cutOff(confirm);
    readQuickly();
    person.tap("马上处理");
    agreeToNotice();
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    platform->allow(confirm);
    platform->answerWith(confirm, QJsonObject{{"list", QJsonArray()}});
    person.tap("阅读并同意");
    EXPECT_TRUE(person.waitFor("数据未知错误")) << "there is nothing to confirm";
    platform->allow(confirm);
    person.tap("阅读并同意");
    ASSERT_TRUE(person.waitFor("我确认处罚"));
    person.tap("我确认处罚");
    confirmTip("确认并支付");
    ASSERT_TRUE(person.waitFor("去缴款"));
    person.fill("请输入手机验证码", "123456");

    platform->cutOff(complete);
    person.tap("去缴款");
    EXPECT_TRUE(person.waitFor("可能已经办理成功"));
    EXPECT_EQ(platform->count(complete), 1) << "never repeated by itself";
    person.wait(0.4);
    person.look("handling_unknown");
    person.tap("确定");
    EXPECT_EQ(stateOf(onBridge), sandbox::Violation::Decided);
    stack().popTo(*stack().viewControllers()[2]);
    EXPECT_TRUE(person.waitUntilGone(onBridge)) << "the list asks again when it is seen";
}

TEST_F(Handling, KeepsSelectedWhatCanStillBeHandled)
{
    enter();
    openList();
    choose(wrongLane);
    choose(onBridge);
    ASSERT_TRUE(person.waitFor("马上处理(3分)"));
    for (const auto &[points, left] : {std::pair("9", "您还可以处理0分"), std::pair("3", "您还可以处理6分")}) {
        world.licences[user].record.ljjf = points;
        person.drag({180, 150}, {180, 500});
        EXPECT_TRUE(person.waitFor(left)) << "there was no more room for both";
        EXPECT_TRUE(person.waitUntilGone("加载中..."));
    }
    choose(onBridge);
    ASSERT_TRUE(person.waitFor("马上处理(3分)"));
    for (sandbox::Violation &violation : world.violations)
        if (violation.place == wrongLane)
            violation.state = sandbox::Violation::Decided;
    person.drag({180, 150}, {180, 500});
    EXPECT_TRUE(person.waitFor("马上处理(1分)"));
    for (sandbox::Violation &violation : world.violations)
        violation.state = sandbox::Violation::Paid;
    person.drag({180, 150}, {180, 500});
    EXPECT_TRUE(person.waitFor("您好，您没有违法记录"));
    EXPECT_FALSE(person.sees("马上处理"));
    person.look("handling_nothing");
}

TEST_F(Handling, NeedsALicenceThatAllowsIt)
{
    enter();
    go(openViolationHandling);
    ASSERT_TRUE(person.waitFor("请选择他人机动车"));
    EXPECT_TRUE(person.sees("请选择我的机动车"));
    person.wait(0.4);
    person.look("handling_cars");
    SecurityAuth &session = SecurityAuth::shared();
    session.userinfo.userinfo.zt = "D";
    person.tap("苏A8Q66D");
    EXPECT_TRUE(person.waitFor("您的驾驶证为暂扣状态不允许办理违法处理业务"));
    session.setDriverData(nullptr);
    person.tap("苏A8Q66D");
    EXPECT_TRUE(person.waitFor("请先绑定您的驾驶证"));
    session.currentCarArray.clear();
    NotificationCenter::shared().post("CarOrDriverChanged");
    EXPECT_TRUE(person.waitUntilGone("请选择我的机动车"));
}

TEST_F(Handling, TellsUntilWhenTheBankTakesTheFine)
{
    for (const auto &[handledAt, deadline] :
         {std::pair("2015-12-25 10:00:00", "2016-01-09（含）之前"), std::pair("昨天", "请于15日内到")}) {
        open(make<PaymentViewController>(IllegalCarModel{}, QList<IllegalRecordConfirmModel>(1), handledAt));
        EXPECT_TRUE(person.waitFor(deadline)) << handledAt;
        EXPECT_FALSE(person.sees("决定书编号"));
    }
}

TEST_F(Handling, SendsNothingWithoutAWayToPay)
{
    enter();
    go(payHandledViolations, HandledViolations{.fkje = "22.50"});
    ASSERT_TRUE(person.waitFor("22.50元"));
    person.tap("去缴款");
    EXPECT_TRUE(person.waitFor("暂无可支付的渠道"));
    EXPECT_EQ(platform->count("/surveil/wcbjk"), 0);
    platform->answerWith("/surveil/wcbjk", QJsonObject{{"url", "null"}});
    go(payHandledViolations, HandledViolations{.cashiers = {{.xh = "01"}}});
    person.wait(0.4);
    person.tap("去缴款");
    EXPECT_TRUE(person.waitFor("请从处罚凭证支付")) << "the violation is handled all the same";
    for (const char *url : {"", "null", "ftp://bank"}) {
        go(openPayment, QString(url), QString());
        EXPECT_TRUE(person.waitFor("支付url无效")) << url;
        EXPECT_NE(top().title(), "支付");
    }
}

} // namespace
