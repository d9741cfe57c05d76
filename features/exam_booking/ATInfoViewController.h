#pragma once

#include "features/exam_booking/ExamModel.h"
#include "ui/BaseViewController.h"

/// Who books, as the platform knows him.
class ATInfoViewController : public BaseViewController
{
public:
    explicit ATInfoViewController(ExamModel booking);
    /// Past the notice, which has been agreed to.
    void back() override;

protected:
    void viewDidLoad() override;

private:
    void next();

    const ExamModel applyTestM_;
};
