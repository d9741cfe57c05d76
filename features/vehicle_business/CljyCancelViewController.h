#pragma once

#include "features/vehicle_business/BookingRecords.h"
#include "ui/ConfirmController.h"

/// Gives a booked inspection up.
class CljyCancelViewController : public ConfirmController
{
public:
    CljyCancelViewController(CarCheckoutAppointmentModel booking, const QString &fzjg, std::function<void()> cancelled);

protected:
    std::vector<FormSection> facts() override;
    void submit(const QString &code) override;

private:
    const CarCheckoutAppointmentModel resultModel_;
    const QString fzjg_;
    const std::function<void()> cancelled_;
};
