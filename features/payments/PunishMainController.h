#pragma once

#include "features/payments/FineManager.h"
#include "ui/BaseViewController.h"

class Form;
class TextField;

/// Finds a fine by the number of its decision, whoever has to pay it.
class PunishMainController : public BaseViewController
{
public:
    PunishMainController() { setTitle("罚款缴纳"); }

protected:
    void viewDidLoad() override;

private:
    void addInputField();
    void search();
    void show(const QList<FinePaymentData> &fines);
    void goForPayment(const FinePaymentData &fine);

    std::shared_ptr<TextField> inputField_;
    std::shared_ptr<Form> found_;
};
