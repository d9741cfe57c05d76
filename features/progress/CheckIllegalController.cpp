#include "features/progress/CheckIllegalController.h"

#include "features/payments/payments.h"
#include "features/progress/BusinessProgressManger.h"
#include "features/progress/Timeline.h"
#include "features/violations/violations.h"
#include "ui/ColumnsRow.h"
#include "ui/Form.h"
#include "ui/Text.h"

namespace {

enum State { Cancelled, ToBePaid, Paid, InProcess, Completed, CompletedUnpaid, PaidInProcess };

/// A step follows from the order's state.
struct OrderStep
{
    QString name;
    QList<int> currentIn, doneIn;

    const TimelineLook &lookIn(int state) const
    {
        return currentIn.contains(state) ? step::current : doneIn.contains(state) ? step::done : step::pending;
    }
};

const std::vector<OrderStep> &stepsOf(const ProcessGetVoiInfoResultData &order)
{
    static const OrderStep accepted{
        "受理电子监控", {}, {Cancelled, ToBePaid, Paid, InProcess, Completed, CompletedUnpaid, PaidInProcess}};
    static const std::vector<OrderStep> atBank = {accepted, {"完成处罚", {InProcess}, {CompletedUnpaid}}},
                                        online = {accepted,
                                                  {"支付罚款", {ToBePaid}, {Paid, Completed, PaidInProcess}},
                                                  {"完成处罚", {Paid, PaidInProcess}, {Completed}}};
    return order.isPaidAtBank() ? atBank : online;
}

std::shared_ptr<ColumnsRow> columns(const QStringList &texts, const Column &look = {})
{
    auto row = make<ColumnsRow>(std::vector<Column>(2, look));
    row->setSelectionStyle(SelectionStyle::None);
    row->setTexts(texts);
    return row;
}

std::shared_ptr<TableCell> sumsOf(const ProcessGetVoiInfoResultData &order)
{
    const QString other = order.isForEarlierDecisions() ? "滞纳金 : " + validOr(order.znj, "0") + "元"
                                                        : "记分 : " + validOr(order.wfjfs, "0") + "分";
    return columns({"罚款 : " + validOr(order.fkje, "0") + "元", other}, {.fontSize = 15});
}

std::vector<std::shared_ptr<TableCell>> logOf(const ProcessGetVoiInfoResultData &order)
{
    constexpr int most = 3;
    std::vector<std::shared_ptr<TableCell>> rows = {columns({"受理时间", "受理进度"}, {.fontSize = 15})};
    for (const ProcessGetVoiInfoProcessList &entry : order.processList.first(qMin(most, order.processList.size())))
        rows.push_back(columns({filterValidStr(entry.clsj), filterValidStr(entry.msg)}, {.fontSize = 13}));
    return rows;
}

} // namespace

CheckIllegalController::CheckIllegalController(const FiledApplication &order) : application_(order)
{
    setTitle("业务办理进度");
}

void CheckIllegalController::viewDidLoad()
{
    form_ = add<Form>(view()->bounds());
    load();
}

void CheckIllegalController::load()
{
    BusinessProgressManger::shared().fetchSelctedIllegal(
        application_, awaited([this](const ProcessGetVoiInfoResultData &order) { show(order); }));
}

void CheckIllegalController::show(const ProcessGetVoiInfoResultData &order)
{
    constexpr int canBeOpened = 1;
    FormSection decisions;
    for (const ProcessGetVoiInfoFlowListt &decision : order.details) {
        std::function<void()> open;
        if (decision.gxzt == canBeOpened && !order.isForEarlierDecisions())
            open = [this, ddh = order.ddh, jdsbh = decision.jdsbh] { openDecision(*this, ddh, jdsbh); };
        decisions.rows.push_back(decisionRow(decision.jdsbh, {{"处罚单位：", decision.cjjgmc}}, open));
    }
    decisions.rows.push_back(sumsOf(order));

    std::vector<TimelineStep> steps;
    for (const OrderStep &step : stepsOf(order))
        steps.push_back({step.lookIn(order.ddzt), step::name(int(steps.size()), step.name)});
    if (!order.isPaidAtBank() && order.ddzt == ToBePaid) {
        steps[1].action = "在线支付";
        steps[1].act = [this, ddh = order.ddh] { continuePayment(*this, ddh); };
    }
    form_->setSections({decisions, {.rows = timelineRows(steps), .title = "进度详情"}, {.rows = logOf(order)}});

    if (order.isPaidAtBank() && order.ddzt == CompletedUnpaid)
        form_
            ->setSubmit(
                "银行网点", [this] { openOutlets(*this, Outlets::Bank, {}); },
                "请在处理完以上电子监控后15日内到缴款银行缴纳罚款；逾期不缴纳的每日按罚款额的3%加处罚款")
            ->setBackgroundColor(0xffa500);
}
