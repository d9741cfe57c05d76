#pragma once

#include "features/exam_booking/LearnerRecords.h"
#include "ui/BaseViewController.h"

/// A learner's permit: the user's own with its code, or somebody's whose code was scanned.
class LearningDrivingCertificationViewController : public BaseViewController
{
public:
    LearningDrivingCertificationViewController(const LearningDrvCertData &permit, bool isScanned);
    /// From a scanned one not to the scanner, but to where everything begins.
    void back() override;

protected:
    void viewDidLoad() override;

private:
    std::shared_ptr<View> pictures() const;
    std::shared_ptr<View> hint() const;

    const LearningDrvCertData permit_;
    const bool isScanned_;
};
