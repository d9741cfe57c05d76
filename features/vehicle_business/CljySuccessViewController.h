#pragma once

#include "core/SessionRecords.h"
#include "ui/BaseViewController.h"

/// The inspection is booked: what the office wants known, and the way to the booking.
class CljySuccessViewController : public BaseViewController
{
public:
    CljySuccessViewController(vehsData car, const QString &fzjg);
    void back() override;

protected:
    void viewDidLoad() override;

private:
    const vehsData car_;
    const QString fzjg_;
};
