#pragma once

#include "features/plate_choice/ChooseCarNumModel.h"
#include "ui/CodeStepController.h"

/// An SMS code to the owner's phone, before a number may be chosen.
class XHPhoneVerifyViewController : public CodeStepController
{
public:
    explicit XHPhoneVerifyViewController(const NumberChoice &choice);
    /// Ends the choice on this phone: what has been confirmed is not confirmed again.
    void back() override;

protected:
    void submit(const QString &code) override;

private:
    const NumberChoice chooseNumModel_;
};
