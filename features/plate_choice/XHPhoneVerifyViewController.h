#pragma once

#include "features/plate_choice/ChooseCarNumModel.h"
#include "ui/BaseViewController.h"

class PhoneCodeRow;

/// An SMS code to the owner's phone, before a number may be chosen.
class XHPhoneVerifyViewController : public BaseViewController
{
public:
    explicit XHPhoneVerifyViewController(NumberChoice choice);
    /// Ends the choice on this phone: what has been confirmed is not confirmed again.
    void back() override;

protected:
    void viewDidLoad() override;

private:
    void getPhoneCode();
    void nextStep();

    NumberChoice chooseNumModel_;
    std::shared_ptr<PhoneCodeRow> code_;
};
