#pragma once

#include "features/violations/IllegalRecords.h"
#include "ui/BaseViewController.h"
#include "ui/Money.h"

class Button;
class PhoneCodeRow;
class TickRow;

/// The last step before violations are handled: what they cost, and a person who takes them upon himself. Where they
/// can't be paid online they are handled here, else with the payment.
class ConfirmViewController : public BaseViewController
{
public:
    ConfirmViewController(const IllegalCarModel &car, const QString &bdfzjg,
                          const IllegalRecordConfirmDataModel &confirmation);

protected:
    void viewDidLoad() override;

private:
    std::shared_ptr<TickRow> acceptance();
    void setAccepted(bool accepted);
    void askOnceMore();
    void confirmed();
    void complete();
    void showResult(const IllegalOrderData &order);

    const IllegalCarModel carmode_;
    const QString bdfzjg_;
    const IllegalRecordConfirmDataModel confirmation_;
    Money fakuan_;
    std::shared_ptr<PhoneCodeRow> code_; // only where one is asked for here
    std::shared_ptr<Button> querenbtn_;
};
