#pragma once

#include "features/document_replacement/BhphSubmitModel.h"
#include "ui/BaseViewController.h"

/// What somebody has applied for, to look at once more.
class BhphResultViewController : public BaseViewController
{
public:
    BhphResultViewController(BhphSubmitModel application, std::vector<DeliveredItem> items);

protected:
    void viewDidLoad() override;

private:
    const BhphSubmitModel application_;
    const std::vector<DeliveredItem> items_;
};
