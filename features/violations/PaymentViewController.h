#pragma once

#include "features/violations/IllegalRecords.h"
#include "ui/BaseViewController.h"

/// Violations that have just been handled, and how their fines are paid at a bank.
class PaymentViewController : public BaseViewController
{
public:
    PaymentViewController(const IllegalCarModel &car, const QList<IllegalRecordConfirmModel> &decisions,
                          const QString &handledAt);

    /// Returns to the list of what else can be handled.
    void back() override;

protected:
    void viewDidLoad() override;

private:
    const QList<IllegalRecordConfirmModel> decisions_;
    const QString handledAt_;
};
