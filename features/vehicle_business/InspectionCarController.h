#pragma once

#include "features/vehicle_business/BookingRecords.h"
#include "features/vehicle_business/ConfirmCarInfoViewController.h"

class ValueRow;

/// The vehicle whose inspection is to be booked, the area where, and the way to the bookings that it has.
class InspectionCarController : public ConfirmCarInfoViewController
{
public:
    InspectionCarController(const vehsData &car, VehNsyyCheckBusinessData areas);

protected:
    void viewDidLoad() override;
    std::vector<std::shared_ptr<TableCell>> rows() override;

private:
    void chooseArea();
    void nextStep();

    const VehNsyyCheckBusinessData areas_;
    QString fzjg_; // the office of the area
    std::shared_ptr<ValueRow> area_;
};
