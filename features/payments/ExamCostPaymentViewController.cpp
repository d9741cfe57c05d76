#include "features/payments/ExamCostPaymentViewController.h"

#include "features/payments/ExamCostCredentialDetailViewController.h"
#include "features/payments/ExamCostPayListViewController.h"
#include "features/payments/ExamFeeRow.h"
#include "features/payments/OrderRows.h"
#include "features/payments/payments.h"
#include "platform/NotificationCenter.h"
#include "ui/Colors.h"
#include "ui/CustomSegmentView.h"
#include "ui/Text.h"

void ExamCostPaymentViewController::viewDidLoad()
{
    constexpr qreal barHeight = 44;
    const qreal width = view()->width(), height = view()->height() - barHeight;
    const auto segments = add<CustomSegmentView>(QRectF(0, 0, width, barHeight), QStringList{"未缴费", "已缴费"});
    segments->onSelect([this](int index) { showSegment(index); });

    unpaidPage_ = add<View>(QRectF(0, barHeight, width, height));
    unpaidPage_->setBackgroundColor(TableView::groupedBackground());
    const auto footer = unpaidPage_->add<SubmitFooter>(width, "支付", [this] { continueToPay(); });
    footer->setBottom(height);
    unpaidTable_ = unpaidPage_->add<TableView>(QRectF(0, 0, width, footer->top()), TableStyle::Grouped);
    unpaidTable_->setSeparatorInset(0);
    unpaidTable_->setSource(this);

    paidTable_ = add<Form>(QRectF(0, barHeight, width, height));
    paidTable_->setHidden(true);
    NotificationCenter::shared().observe(weak_from_this(), "kReloadExamCostList",
                                         [this](auto &) { reloadExamCostList(); });
    getUnpaidList();
}

void ExamCostPaymentViewController::getUnpaidList()
{
    const auto ask = [](const auto &page) { ExamFeeManager::shared().unpaidFees(page.answer()); };
    unpaid_.start(*this, unpaidTable_, "暂无任何未缴费订单", ask, "获取中...");
}

void ExamCostPaymentViewController::getPaidList()
{
    hasAskedForPaid_ = true;
    const auto ask = [](const auto &page) { ExamFeeManager::shared().orders(page.answer()); };
    paid_.onAnswer([this](auto &) { showOrders(); });
    paid_.start(*this, paidTable_, "暂无任何已缴费订单", ask, "获取中...");
}

void ExamCostPaymentViewController::reloadExamCostList()
{
    unpaid_.endChoice();
    if (hasAskedForPaid_)
        paid_.setOutdated();
}

void ExamCostPaymentViewController::showSegment(int index)
{
    const bool isPaid = index != 0;
    unpaidPage_->setHidden(isPaid);
    paidTable_->setHidden(!isPaid);
    if (!isPaid)
        unpaid_.refreshIfOutdated();
    else if (hasAskedForPaid_)
        paid_.refreshIfOutdated();
    else
        getPaidList();
}

std::shared_ptr<TableCell> ExamCostPaymentViewController::cellForRow(const IndexPath &path)
{
    const auto cell = unpaidTable_->dequeue<ExamFeeRow>("ExamCostUnpaidCell");
    cell->setChoosable(unpaid_.rows()[path.row]);
    return cell;
}

void ExamCostPaymentViewController::didSelectRow(const IndexPath &path)
{
    bool &isSelected = unpaid_.rows()[path.row].isSelected;
    isSelected = !isSelected;
    unpaidTable_->reloadRows({path});
}

void ExamCostPaymentViewController::showOrders()
{
    std::vector<FormSection> sections;
    for (const PaymentOrderDataFee &order : paid_.rows())
        sections.push_back(sectionOf(order));
    paidTable_->setSections(std::move(sections));
}

FormSection ExamCostPaymentViewController::sectionOf(const PaymentOrderDataFee &order)
{
    const bool isPaid = order.isPaid();
    FormSection section{.rows = rowsOf(order.fees, "缴费金额：")};
    section.rows.insert(section.rows.begin(),
                        orderHead("订单号：" + filterValidStr(order.zfddh), isPaid ? "支付完成" : "支付中",
                                  isPaid ? qiroGreenColor() : qiroGrayColor()));
    const auto total = orderHead({});
    total->textLabel()->setRuns(amountRuns("合计：", totalOf(order.fees)));
    section.rows.push_back(total);
    section.rows.push_back(isPaid
                               ? orderAction("查看凭证 >", qiroBlueColor(), [this, order] { checkTheExamFee(order); })
                               : orderAction("继续支付", qiroBlueColor(), [this, order] { continueToPayWith(order); }));
    return section;
}

void ExamCostPaymentViewController::continueToPay()
{
    QList<PaymentOrderData> fees;
    std::ranges::copy_if(unpaid_.rows(), std::back_inserter(fees), &PaymentOrderData::isSelected);
    if (fees.isEmpty())
        return makeToast("您还没有选择任何缴费科目");
    const auto choose = [this, fees](const QList<PayMethodData> &methods) {
        open(make<ExamCostPayListViewController>(fees, methods));
    };
    ExamFeeManager::shared().payMethods(fees, awaited(choose, "验证中..."));
}

void ExamCostPaymentViewController::continueToPayWith(const PaymentOrderDataFee &order)
{
    ExamFeeManager::shared().continuePayment(
        order, submitted([this](const IllegalOrderData &payment) { openPayment(*this, payment.url); }));
}

void ExamCostPaymentViewController::checkTheExamFee(const PaymentOrderDataFee &order)
{
    const auto show = [this](const ExamFeeCredentialData &voucher) {
        open(make<ExamCostCredentialDetailViewController>(voucher));
    };
    ExamFeeManager::shared().credential(order.zfddh, awaited(show, "获取中..."));
}
