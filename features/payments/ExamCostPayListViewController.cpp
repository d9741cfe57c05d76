#include "features/payments/ExamCostPayListViewController.h"

#include "features/payments/ExamFeeRow.h"
#include "features/payments/payments.h"
#include "ui/Colors.h"
#include "ui/Form.h"

ExamCostPayListViewController::ExamCostPayListViewController(const QList<PaymentOrderData> &fees,
                                                             const QList<PayMethodData> &methods)
    : fees_(fees), methods_(methods), rows_(methods, &PayMethodData::qdmc, &PayMethodData::qdtb)
{
    setTitle("考试费缴纳");
}

void ExamCostPayListViewController::viewDidLoad()
{
    view()->setBackgroundColor(TableView::groupedBackground());
    const auto footer = add<SubmitFooter>(view()->width(), "确定并支付", [this] { enterPay(); });
    footer->button()->setBackgroundColor(qiroRedColor());
    footer->setBottom(view()->height());

    constexpr qreal line = 30, margin = 15;
    const auto total = add<Label>(QRectF(margin, footer->top() - line + 10, view()->width() - 2 * margin, line));
    total->setFont(systemFont(15));
    total->setTextColor(darkBlackColor());
    total->setRuns(amountRuns("合计：", totalOf(fees_)));

    const auto form = add<Form>(QRectF(0, 0, view()->width(), total->top()));
    form->setSections({{.rows = rowsOf(fees_)}, {.rows = rows_.rows(), .title = "请选择支付渠道"}});
}

void ExamCostPayListViewController::enterPay()
{
    if (rows_.chosen() < 0)
        return makeToast("请先选择一种支付渠道");
    ExamFeeManager::shared().pay(fees_, methods_[rows_.chosen()],
                                 submitted([this](const IllegalOrderData &order) { openPayment(*this, order.url); }));
}
