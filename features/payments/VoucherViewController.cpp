#include "features/payments/VoucherViewController.h"

#include "features/payments/OrderRows.h"
#include "features/payments/PayMethods.h"
#include "features/violations/violations.h"
#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/LinesRow.h"
#include "ui/Text.h"

namespace {

struct OrderState
{
    QString text;
    QColor color;
    QString action = {};
    QColor actionColor = {};
    void (*act)(BaseViewController &screen, const QString &ddh) = nullptr;
};

void handleAgain(BaseViewController &screen, const QString &)
{
    screen.back();
}

void findBank(BaseViewController &screen, const QString &)
{
    openOutlets(screen, Outlets::Bank, {});
}

/// By the number that the server gives it.
OrderState stateOf(int ddzt)
{
    static const QColor lightGray = 0xc3c3c3;
    static const QList<OrderState> states = {
        {"已取消", lightGray, "重新处理", qiroBlueColor(), handleAgain},
        {"待缴款", qiroRedColor(), "马上缴款", qiroRedColor(), continuePayment},
        {"已缴款", qiroBlueColor()},
        {"处理中", qiroBlueColor()},
        {"处理完成", orangeColor()},
        {"处理完成", orangeColor(), "银行网点", qiroBlueColor(), findBank},
        {"处理中", qiroBlueColor()},
    };
    return states.value(ddzt);
}

} // namespace

VoucherViewController::VoucherViewController(const QList<IllegalOrderHistoryData> &orders) : orders_(orders)
{
    setTitle("处罚凭证");
}

void VoucherViewController::viewDidLoad()
{
    std::vector<FormSection> sections;
    for (const IllegalOrderHistoryData &order : orders_)
        sections.push_back(sectionOf(order));
    add<Form>(view()->bounds())->setSections(std::move(sections));
}

FormSection VoucherViewController::sectionOf(const IllegalOrderHistoryData &order)
{
    const OrderState state = stateOf(order.ddzt);
    FormSection section{.rows = {orderHead("受理时间:" + filterValidStr(order.slsj), state.text, state.color)}};
    for (const IllegalOrderHistoryModel &decision : order.details)
        section.rows.push_back(rowOf(decision, order.ddh));
    if (state.act)
        section.rows.push_back(orderAction(state.action, state.actionColor,
                                           [this, act = state.act, ddh = order.ddh] { act(*this, ddh); }));
    return section;
}

std::shared_ptr<TableCell> VoucherViewController::rowOf(const IllegalOrderHistoryModel &decision, const QString &ddh)
{
    constexpr int canBeOpened = 1, abnormal = 2, keptClosed = 2;
    const QString points = QString::number(integerValue(decision.wfjfs));
    const std::vector<CaptionedLine> more = {{"处罚单位：", decision.cjjgmc},
                                             {"违法时间：", decision.wfsj},
                                             {"罚款：", amountRuns(decision.fkje)},
                                             {"滞纳金：", amountRuns(decision.znj)},
                                             {"记分：", {{.text = points, .color = qiroRedColor()}, {.text = "分"}}}};
    if (decision.gxzt == canBeOpened && decision.ywlx != keptClosed)
        return decisionRow(decision.jdsbh, more,
                           [this, ddh, jdsbh = decision.jdsbh] { openDecision(*this, ddh, jdsbh); });
    const auto row = decisionRow(decision.jdsbh, more);
    if (decision.gxzt == abnormal) {
        const auto help = verticalButton({0, 0, 40, 50}, "异常", Image::named("register_help"),
                                         [this] { open(make<VoucherHelpViewController>()); });
        help->setTitleColor(qiroGrayColor());
        row->setAccessoryView(help);
    }
    return row;
}

void VoucherHelpViewController::viewDidLoad()
{
    constexpr qreal margin = 20;
    const auto text = add<Label>(view()->bounds().adjusted(margin, margin, -margin, -margin),
                                 "可能存在以下原因导致违法处理失败：\n①违法信息重复处理。\n②驾驶证处理记分已不足。\n"
                                 "③罚款重复缴纳。\n④网络不稳定。\n\n如有疑问，请与当地车管所联系。");
    text->setMaxLines(0);
    text->setAlignsTop(true);
}
