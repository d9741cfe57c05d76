#pragma once

#include "features/payments/ExamFeeManager.h"
#include "ui/BaseViewController.h"

/// The chosen exam fees once more, and how they are to be paid.
class ExamCostPayListViewController : public BaseViewController
{
public:
    ExamCostPayListViewController(const QList<PaymentOrderData> &fees, const QList<PayMethodData> &methods);

protected:
    void viewDidLoad() override;

private:
    void enterPay();

    QList<PaymentOrderData> fees_;
    QList<PayMethodData> methods_;
    PayMethodRows rows_;
};
