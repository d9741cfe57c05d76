#include "features/payments/payments.h"

#include "features/payments/AlipayManager.h"
#include "features/payments/FineManager.h"
#include "features/regions/regions.h"
#include "features/violations/violations.h"
#include "platform/NotificationCenter.h"
#include "platform/OpenUrl.h"
#include "tests/support/ScreenTest.h"
#include "ui/AwaitsPayment.h"

#include <thread>

using testing::ElementsAre;

namespace {

struct Payments : ScreenTest
{
    Payments()
    {
        WebView::standIn([](const QUrl &) { return std::optional<QString>("网上银行收银台"); });
    }

    /// On the bank's page, which is plain text here: what its links do.
    void atTheBank(bool pays)
    {
        ASSERT_TRUE(person.waitUntil([this] { return top().title() == u"支付"; }));
        auto &page = dynamic_cast<WebView &>(*top().view()->subviews().front());
        if (sandbox::Order &latest = world.orders.last(); pays && !std::exchange(latest.isPaid, true) && latest.paid)
            latest.paid(world);
        person.wait(0.4);
        page.follow(QUrl(pays ? "objc://finished" : "objc://cancelled"));
    }

    QString decisionOf(const char *number) { return world.violation(number)->decision; }
};

const char parking[] = "3201001000000002", tunnel[] = "3201001000000003", otherOffice[] = "3205001000000011",
           atCounter[] = "3201001000000012";

} // namespace

TEST_F(Payments, SeveralFinesArePaidTogetherAndLeaveVouchers)
{
    enter();
    go(openFines);
    ASSERT_TRUE(person.waitFor(decisionOf(parking)));
    person.wait(0.4);
    person.look("fines");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("请先选择至少一条罚款缴纳记录"));
    person.pick({decisionOf(parking), decisionOf(tunnel)});
    person.look("fines_chosen");
    readQuickly();
    person.tap("确定");
    agreeToNotice();
    EXPECT_EQ(platform->last("/viopay/checkplcl").text("xhs"), decisionOf(parking) + "," + decisionOf(tunnel));
    EXPECT_EQ(platform->last("/process/businotice").text("fzjg"), "苏A");

    ASSERT_TRUE(person.waitFor("累计缴纳：287元"));
    person.wait(0.4);
    person.look("fines_confirmed");
    person.scrollTo("确定并支付");
    person.tap("确定并支付");
    EXPECT_EQ(platform->count("/viopay/confirm"), 0) << "not before the sum was agreed to";
    person.look("fines_sum");
    person.pick({"累计缴纳：287元", "确定并支付", "银联在线"});
    person.look("fines_channels");
    person.pick({"去付款"});
    atTheBank(true);
    EXPECT_EQ(platform->last("/viopay/prePay").text("zfqd"), "02");

    ASSERT_TRUE(person.waitUntilGone(decisionOf(parking)));
    EXPECT_TRUE(person.sees(decisionOf(otherOffice)));
    EXPECT_EQ(top().title(), "罚款缴纳");
    person.wait(0.4);
    platform->delay("/viopay/processes", std::chrono::milliseconds(500));
    tapBarButton();
    tapBarButton();
    ASSERT_TRUE(person.waitFor("已缴款"));
    EXPECT_EQ(platform->count("/viopay/processes"), 1) << "the bar rests until the answer is here";
    person.wait(0.4);
    person.look("vouchers");
    person.tap(decisionOf(parking));
    ASSERT_TRUE(person.waitFor("公安交通管理简易程序处罚决定书"));
    ASSERT_TRUE(person.waitUntilGone("加载中..."));
    person.wait(0.4);
    person.look("decision");
}

TEST_F(Payments, FinesThatCannotBePaidTogetherAreNotChosen)
{
    enter();
    go(openFines);
    ASSERT_TRUE(person.waitFor(decisionOf(parking)));
    person.wait(0.4);
    const auto choose = [&](const char *number) {
        person.scrollTo(decisionOf(number));
        person.tap(decisionOf(number));
    };
    choose(atCounter);
    EXPECT_TRUE(person.waitFor("该条罚款缴纳暂无支付渠道"));
    choose(otherOffice);
    choose(tunnel);
    EXPECT_TRUE(person.waitFor("不能处理发证机关不同的罚款缴纳"));
    choose(otherOffice);
    choose(tunnel);
    platform->refuse("/viopay/checkplcl", "B100001", "罚款信息已变更");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("罚款信息已变更"));
    EXPECT_EQ(platform->last("/viopay/checkplcl").text("xhs"), decisionOf(tunnel));

    const QJsonObject fine{{"jdsbh", "3201000000000001"}, {"zfqd", "1"}},
        other{{"jdsbh", "3201000000000002"}, {"zfqd", "1"}};
    platform->answerWith("/viopay/list", QJsonObject{{"tickets", QJsonArray{fine, other}}, {"sfdtcl", false}});
    top().back();
    person.wait(0.4);
    go(openFines);
    person.pick({"3201000000000001", "3201000000000002"});
    EXPECT_TRUE(person.waitFor("只可以选择一条罚款缴纳"));
}

TEST_F(Payments, AFineIsFoundByItsDecisionAndPaidLater)
{
    enterAs(otherUser);
    go(openFines);
    ASSERT_TRUE(person.waitFor("暂无罚款缴纳信息"));
    person.wait(0.4);
    person.look("fines_none");
    tapBarButton();
    ASSERT_TRUE(person.waitFor("罚款缴纳凭证暂时没有数据"));
    person.tap("确定");
    person.wait(0.4);
    tapBarButton(1);
    ASSERT_TRUE(person.waitFor("请输入决定书编号"));
    person.wait(0.4);

    const auto search = [&](const QString &before, const QString &number) {
        person.fill(before, number);
        person.press(Qt::Key_Return);
    };
    search("请输入决定书编号", "320100100000");
    EXPECT_TRUE(person.waitFor("输入决定书编号位数不正确"));
    search("320100100000", "3201001000000099");
    EXPECT_TRUE(person.waitFor("未找到与当前决定书编号相符的罚款记录"));
    search("3201001000000099", decisionOf(otherOffice));
    ASSERT_TRUE(person.waitFor("马上缴款"));
    person.wait(0.4);
    person.look("fine_found");
    readQuickly();
    person.tap("马上缴款");
    agreeToNotice();
    EXPECT_EQ(platform->last("/viopay/checkplcl").ticket["businessTypeFzjg"], "苏E");

    person.pick({"累计缴纳："});
    platform->answerWith("/viopay/confirm", QJsonObject{{"cashiers", QJsonArray()}});
    person.pick({"确定并支付"});
    EXPECT_TRUE(person.waitFor("暂无可支付的渠道"));
    platform->allow("/viopay/confirm");
    person.pick({"确定并支付", "去付款"});
    atTheBank(false);

    ASSERT_TRUE(person.waitFor("暂无罚款缴纳信息"));
    person.wait(0.4);
    tapBarButton();
    person.pick({"马上缴款"});
    atTheBank(true);
    ASSERT_TRUE(person.waitFor("暂无罚款缴纳信息"));
    EXPECT_EQ(world.violation(otherOffice)->state, sandbox::Violation::Paid);
}

TEST_F(Payments, AnOrderWhoseAnswerIsLostIsFoundAmongTheVouchers)
{
    enter();
    go(openFines);
    person.pick({decisionOf(parking)});
    readQuickly();
    person.tap("确定");
    agreeToNotice();
    ASSERT_TRUE(person.waitFor("累计缴纳"));
    person.wait(0.4);
    person.pick({"累计缴纳", "确定并支付", "银联在线"});
    platform->cutOff("/viopay/prePay");
    person.pick({"去付款"});
    EXPECT_TRUE(person.waitFor("可能已经办理成功，请先到处罚凭证核实"));
    person.tap("确定");
    stack().popTo(*stack().viewControllers()[1]);
    person.wait(0.4);
    tapBarButton();
    person.pick({"马上缴款"});
    atTheBank(true);
    EXPECT_TRUE(person.waitUntilGone(decisionOf(parking)));
}

TEST_F(Payments, AFineThatIsOrderedAgainCannotBePaidTwice)
{
    enter();
    const QList<FinePaymentData> fines = {{.jdsbh = decisionOf(parking), .bdfzjg = "苏A"}};
    auto &manager = FineManager::shared();
    for (int i = 0; i < 2; ++i) {
        replyOf<Nothing>([&](const auto &answer) { manager.check(fines, answer); });
        replyOf<IllegalOrderData>([&](const auto &answer) { manager.pay("01", "苏A", answer); });
    }
    const auto orders = replyOf<QList<IllegalOrderHistoryData>>([&](const auto &answer) { manager.orders(answer); });
    ASSERT_EQ(orders.data.size(), 2);
    go(openVouchers, orders.data);
    ASSERT_TRUE(person.waitFor("待缴款"));
    EXPECT_TRUE(person.sees("已取消"));
}

TEST_F(Payments, VouchersOfferWhatIsLeftToDo)
{
    enter();
    const IllegalOrderHistoryModel closed{.cjjgmc = "南京市公安局交通管理局第一大队违法处理中心",
                                          .fkje = "100",
                                          .wfjfs = "3",
                                          .wfsj = "2024-03-05 09:30:00",
                                          .gxzt = 1,
                                          .jdsbh = "A1",
                                          .ywlx = 2},
        abnormal{.cjjgmc = "南京市公安局交通管理局", .fkje = "50", .znj = "null", .gxzt = 2, .jdsbh = "A2"};
    go(openVouchers, QList<IllegalOrderHistoryData>{
                         {{closed}, "1", 5, "2024-03-05"}, {{abnormal}, "2", 0, "2024-03-06"}, {{}, "3", 9, {}}});
    ASSERT_TRUE(person.waitFor("处理完成"));
    person.wait(0.4);
    person.look("vouchers_states");
    person.tap("A1");
    person.wait(0.4);
    EXPECT_EQ(top().title(), "处罚凭证") << "a decision that is kept closed";
    person.tap("异常");
    ASSERT_TRUE(person.waitFor("违法信息重复处理"));
    person.wait(0.4);
    person.look("vouchers_help");
    top().back();
    person.pick({"银行网点"});
    ASSERT_TRUE(person.waitFor("工商银行新街口支行"));
    person.wait(0.4);
    top().back();
    person.wait(0.4);
    person.scrollTo("重新处理");
    person.tap("重新处理");
    EXPECT_TRUE(person.waitUntil([this] { return top().title() == u"首页"; }));
}

TEST_F(Payments, ExamFeesArePaidNowOrLaterAndLeaveAVoucher)
{
    enter();
    go(openExamFees);
    ASSERT_TRUE(person.waitFor("科目二考试费"));
    EXPECT_EQ(platform->count("/drvfee/payingfeelist"), 0);
    person.wait(0.4);
    person.tap("支付");
    EXPECT_TRUE(person.waitFor("您还没有选择任何缴费科目"));
    person.pick({"科目二考试费", "驾驶证工本费"});
    person.look("exam_fees");
    person.tap("支付");
    ASSERT_TRUE(person.waitFor("合计：120元"));
    EXPECT_EQ(platform->last("/drvfee/cashiers").text("xhs"), "51001,51003");
    person.wait(0.4);
    person.tap("确定并支付");
    EXPECT_TRUE(person.waitFor("请先选择一种支付渠道"));
    person.pick({"工商银行", "农业银行", "科目二考试费"});
    person.look("exam_fees_channels");

    platform->refuse("/drvfee/pay");
    person.tap("确定并支付");
    EXPECT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
    platform->allow("/drvfee/pay");
    person.pick({"确定并支付"});
    atTheBank(false);
    EXPECT_EQ(platform->last("/drvfee/pay").text("zfqd"), "03");

    ASSERT_TRUE(person.waitUntilGone("科目二考试费"));
    person.pick({"已缴费"});
    ASSERT_TRUE(person.waitFor("支付中"));
    person.wait(0.4);
    person.look("exam_orders_waiting");
    person.pick({"继续支付"});
    atTheBank(true);
    ASSERT_TRUE(person.waitFor("支付完成"));
    person.wait(0.4);
    person.look("exam_orders_paid");
    person.pick({"查看凭证 >"});
    ASSERT_TRUE(person.waitFor("考生身份证明号码：320106198511234023"));
    person.wait(0.4);
    person.look("exam_voucher");
    person.tap("科目二考试费");
    person.wait(0.4);
    person.look("exam_voucher_code");
    person.tap(QPointF(5, 300)); // beside the picture, which closes it
    person.wait(0.4);

    platform->refuse("/drvfee/payingfeelist", "C100008", "没有查询到相关数据");
    top().back();
    dynamic_cast<AwaitsPayment &>(top()).paymentEnded();
    ASSERT_TRUE(person.waitFor("暂无任何已缴费订单"));
    EXPECT_FALSE(person.sees("查看凭证 >"));
}

TEST_F(Payments, OutletsCanBeCalledAndFoundOnTheMap)
{
    enter();
    startMapKit();
    putPhoneAt(nanjing);
    QStringList called;
    redirectUrls([&](const QString &address) { called << address; });
    go(openOutlets, Outlets::Bank, "苏A");
    ASSERT_TRUE(person.waitFor("农业银行鼓楼支行"));
    ASSERT_TRUE(person.waitFor("未知"));
    person.wait(0.4);
    person.look("outlets");
    EXPECT_EQ(platform->last("/map/wdlb").text("wdlxdm"), "0406");
    person.tap("未知");
    person.tap("025-84718888");
    EXPECT_THAT(called, ElementsAre("telprompt://025-84718888"));

    person.tap("0.96km");
    EXPECT_TRUE(person.waitFor("导航"));
    top().back();
    person.wait(0.4);
    tapBarButton();
    EXPECT_TRUE(person.waitFor("+")) << "all of them on one map";
    EXPECT_EQ(top().title(), "银行网点");
}

TEST_F(Payments, ADecisionCanBeReadWithoutItsCode)
{
    enter();
    platform->refuse("/surveil/jdsQrCode", "B100001", "系统繁忙");
    go(openDecision, "1", decisionOf(parking));
    EXPECT_TRUE(person.waitFor("公安交通管理简易程序处罚决定书"));
    EXPECT_TRUE(person.waitFor("数据未知错误"));
    EXPECT_TRUE(person.sees("机动车违反规定停放、临时停车的"));
}

TEST_F(Payments, TheOutsideAppAnswersOnceHoweverItDoes)
{
    QStringList answers;
    const auto ask = [&] {
        authoriseIdentity("info", [&](const QString &code, const QString &error) { answers << code + "|" + error; });
    };
    ask();
    EXPECT_TRUE(answers.isEmpty());
    EXPECT_TRUE(person.waitUntil([&] { return !answers.isEmpty(); }));
    EXPECT_THAT(answers, ElementsAre("|未安装支付应用"));

    answers.clear();
    PaymentAppReply reply;
    setPaymentApp([&](const QString &, const PaymentAppReply &client) { reply = client; });
    ask();
    std::thread([&] { reply({.result = "success=true&auth_code=\"9f2a==\"&Auth_code=0"}); }).join();
    NotificationCenter::shared().post("openedByUrl", QString("qiro58858://other/?result=auth_code%3D1"));
    EXPECT_TRUE(answers.isEmpty());
    person.wait(0.05);
    NotificationCenter::shared().post("openedByUrl", QString("qiro58858://safepay/?result=auth_code%3D2"));
    EXPECT_THAT(answers, ElementsAre("9f2a==|"));

    ask();
    NotificationCenter::shared().post("openedByUrl", QString("qiro58858://safepay/?result=a%3D1%26auth_code%3D2"));
    reply({.memo = "late"});
    person.wait(0.05);
    EXPECT_THAT(answers, ElementsAre("9f2a==|", "2|"));
    setPaymentApp({});
}
