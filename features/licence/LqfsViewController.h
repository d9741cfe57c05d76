#pragma once

#include "features/licence/LicenceRecords.h"
#include "ui/BaseViewController.h"

/// How the new licence gets to its holder, and what it permits if he has grown too old for all that the old one did.
class LqfsViewController : public BaseViewController
{
public:
    explicit LqfsViewController(BhDrverModel renewal);

protected:
    void viewDidLoad() override;

private:
    FormSection classRows();
    void next();

    BhDrverModel renewal_;
    std::unique_ptr<DeliveryRows> delivery_;
};
