#pragma once

#include "features/plate_choice/ChooseCarNumModel.h"
#include "ui/BaseViewController.h"

class PhotoRow;

/// A photo of the vehicle's invoice.
class UploadTicketViewController : public BaseViewController
{
public:
    explicit UploadTicketViewController(NumberChoice choice);

protected:
    void viewDidLoad() override;

private:
    void nextClick();

    NumberChoice chooseNumModel_;
    std::shared_ptr<PhotoRow> photo_;
};
