#pragma once

#include "features/vehicle_business/BookingRecords.h"
#include "ui/BaseViewController.h"

/// The days on which the station takes bookings.
class CljyDateViewController : public BaseViewController
{
public:
    explicit CljyDateViewController(CarCheckoutSubmitModel booking);

protected:
    void viewDidLoad() override;

private:
    void loadDate();
    void showDays(const QList<QDate> &days);
    void nextStep();

    CarCheckoutSubmitModel submitModel_;
};
