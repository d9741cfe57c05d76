#pragma once

#include "features/payments/FineManager.h"
#include "ui/BaseViewController.h"

/// Has the server check the chosen fines, and leads over the notice of their office to their confirmation.
void payFines(BaseViewController &from, const QList<FinePaymentData> &fines);

/// Shows once more what is about to be paid.
class ConfirmHandleFineViewController : public BaseViewController
{
public:
    explicit ConfirmHandleFineViewController(const QList<FinePaymentData> &fines);

protected:
    void viewDidLoad() override;

private:
    void makeSureAndPay();

    QList<FinePaymentData> fines_;
    Money total_;
};
