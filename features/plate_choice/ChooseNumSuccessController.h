#pragma once

#include "features/plate_choice/ChooseCarNumManager.h"
#include "ui/BaseViewController.h"

class ImageView;

/// The certificate of a number that was chosen.
class ChooseNumSuccessController : public BaseViewController
{
public:
    ChooseNumSuccessController(TwoData successData, IssuingOffice office);
    /// A choice is over then: nobody goes back into it.
    void back() override;

protected:
    void viewDidLoad() override;

private:
    std::shared_ptr<View> deadline();
    std::shared_ptr<View> code();

    TwoData successData_;
    IssuingOffice office_;
    std::shared_ptr<ImageView> qrCodeImage_;
};
