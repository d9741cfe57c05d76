#pragma once

#include "features/payments/ExamFeeManager.h"
#include "ui/BaseViewController.h"

/// The chosen exam fees once more, and how they are to be paid.
class ExamCostPayListViewController : public BaseViewController
{
public:
    /// `ordered` runs after every attempt to order the payment: the server may have made the order even where its
    /// answer got lost.
    ExamCostPayListViewController(const QList<PaymentOrderData> &fees, const QList<PayMethodData> &methods,
                                  std::function<void()> ordered);

protected:
    void viewDidLoad() override;

private:
    void enterPay();

    QList<PaymentOrderData> fees_;
    QList<PayMethodData> methods_;
    PayMethodRows rows_;
    std::function<void()> ordered_;
};
