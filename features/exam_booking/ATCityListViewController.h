#pragma once

#include "features/exam_booking/ExamModel.h"
#include "ui/BaseViewController.h"

class TableCell;

/// Where to sit a test: at home, or in another city that takes bookings.
class ATCityListViewController : public BaseViewController
{
public:
    explicit ATCityListViewController(ExamModel booking);
    void back() override;

protected:
    void viewDidLoad() override;

private:
    std::shared_ptr<TableCell> rowOf(const ExamCheckCityItemData &city, bool isYDYY);

    const ExamModel applyTestM_;
};
