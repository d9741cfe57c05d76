#pragma once

#include "ui/BaseViewController.h"

class PhoneCodeRow;

/// The second step back into a suspended account: a code sent to its phone.
class EnableUserVerifyViewController : public BaseViewController
{
public:
    EnableUserVerifyViewController(const QString &phone, std::function<void()> enabled);

protected:
    void viewDidLoad() override;

private:
    void getPhoneCode();
    void nextStep();

    const QString phoneNum_;
    const std::function<void()> enabled_;
    std::shared_ptr<PhoneCodeRow> code_;
};
