#pragma once

#include "features/payments/ExamFeeManager.h"
#include "ui/AwaitsPayment.h"
#include "ui/Form.h"
#include "ui/PagedList.h"

/// Exam fees: those to pay, of which the user chooses some, and the orders that there are already.
class ExamCostPaymentViewController : public BaseViewController, public AwaitsPayment, private TableSource
{
public:
    ExamCostPaymentViewController() { setTitle("考试费缴纳"); }

    void paymentEnded() override { reloadExamCostList(); }

protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override { return int(unpaid_.rows().size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &) override { return automatic; }
    qreal headerHeight(int) override { return 15; }
    void didSelectRow(const IndexPath &path) override;

    void getUnpaidList();
    void getPaidList();
    void reloadExamCostList();
    void showSegment(int index);
    void showOrders();
    FormSection sectionOf(const PaymentOrderDataFee &order);

    void continueToPay();
    void continueToPayWith(const PaymentOrderDataFee &order);
    void checkTheExamFee(const PaymentOrderDataFee &order);

    std::shared_ptr<View> unpaidPage_;
    std::shared_ptr<TableView> unpaidTable_;
    std::shared_ptr<Form> paidTable_;
    PagedList<PaymentOrderData> unpaid_;
    PagedList<PaymentOrderDataFee> paid_;
    bool hasAskedForPaid_ = false;
};
