#pragma once

#include "features/plate_choice/ChooseCarNumModel.h"
#include "ui/BaseViewController.h"

class PictureCodeRow;

/// What the platform knows of the owner and the vehicle, to be confirmed with a picture code.
class ChooseConfirmViewController : public BaseViewController
{
public:
    explicit ChooseConfirmViewController(NumberChoice choice);

protected:
    void viewDidLoad() override;

private:
    void nextStep();

    NumberChoice chooseNumModel_;
    std::shared_ptr<PictureCodeRow> code_;
};
