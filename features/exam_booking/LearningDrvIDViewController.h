#pragma once

#include "features/exam_booking/LearnerRecords.h"
#include "ui/BaseViewController.h"

/// The sign of somebody who learns to drive without a school.
class LearningDrvIDViewController : public BaseViewController
{
public:
    explicit LearningDrvIDViewController(const LearningDrvIDResult &sign);
    /// Not to the scanner, but to where everything begins.
    void back() override;

protected:
    void viewDidLoad() override;

private:
    const LearningDrvIDResult sign_;
};
