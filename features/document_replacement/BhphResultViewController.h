#pragma once

#include "features/document_replacement/BhphSubmitModel.h"
#include "ui/BaseViewController.h"

/// What somebody has applied for, to look at once more.
class BhphResultViewController : public BaseViewController
{
public:
    explicit BhphResultViewController(BhphSubmitModel application);

protected:
    void viewDidLoad() override;

private:
    const BhphSubmitModel application_;
    std::unique_ptr<DeliveryBill> bill_;
};
