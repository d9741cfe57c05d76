#pragma once

#include "features/progress/ProgressRecords.h"
#include "ui/BaseViewController.h"

/// The receipt for something that was put off.
class CheckReceiptController : public BaseViewController
{
public:
    explicit CheckReceiptController(const BusinessProgressDetailModel &model);

protected:
    void viewDidLoad() override;

private:
    const BusinessProgressDetailModel model_;
};
