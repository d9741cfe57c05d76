#pragma once

#include "ui/BaseViewController.h"

class NewPasswordRows;

/// The last step towards a new password.
class FindPwdThreeController : public BaseViewController
{
public:
    FindPwdThreeController();
    ~FindPwdThreeController() override;

protected:
    void viewDidLoad() override;

private:
    void findMe();

    std::unique_ptr<NewPasswordRows> password_;
};
