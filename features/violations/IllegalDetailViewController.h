#pragma once

#include "features/violations/IllegalRecords.h"
#include "ui/BaseViewController.h"

/// A violation with the photos that the camera took of it.
class IllegalDetailViewController : public BaseViewController
{
public:
    IllegalDetailViewController(const IllegalRecordModel &record, const IllegalCarModel &car);

    /// Offers to handle the vehicle's violations; for screens that don't come from there.
    bool showTreatButton = false;

protected:
    void viewDidLoad() override;

private:
    const IllegalRecordModel model_;
    const IllegalCarModel carModel_;
};
