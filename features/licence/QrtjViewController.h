#pragma once

#include "features/licence/LicenceRecords.h"
#include "ui/ConfirmController.h"

/// The last look at the application for a new licence, with all that it costs.
class QrtjViewController : public ConfirmController
{
public:
    explicit QrtjViewController(BhDrverModel renewal);

protected:
    std::vector<FormSection> facts() override;
    void submit(const QString &code) override;

private:
    const BhDrverModel renewal_;
    std::unique_ptr<DeliveryBill> bill_;
};
