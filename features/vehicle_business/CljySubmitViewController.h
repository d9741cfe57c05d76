#pragma once

#include "features/vehicle_business/BookingRecords.h"
#include "ui/ConfirmController.h"

/// The whole booking once more. With a picture's code it becomes one.
class CljySubmitViewController : public ConfirmController
{
public:
    explicit CljySubmitViewController(const CarCheckoutSubmitModel &booking);

protected:
    std::vector<FormSection> facts() override;
    void submit(const QString &code) override;

private:
    const CarCheckoutSubmitModel submitModel_;
};
