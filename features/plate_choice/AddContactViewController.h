#pragma once

#include "features/plate_choice/ChooseCarNumModel.h"
#include "ui/BaseViewController.h"

/// Where the user decides how he comes to a number. Both ways lead back here.
class AddContactViewController : public BaseViewController
{
public:
    explicit AddContactViewController(NumberChoice choice);
    void back() override;

protected:
    void viewDidLoad() override;

private:
    std::shared_ptr<View> ways();

    NumberChoice chooseNumModel_;
};
