#pragma once

#include "features/exam_booking/ExamModel.h"
#include "ui/BaseViewController.h"
#include "ui/Form.h"

/// The learner's bookings: where they take him, their vouchers, and the way to cancel them.
class ATAUTOSucceedViewController : public BaseViewController
{
public:
    explicit ATAUTOSucceedViewController(ExamModel booking);
    void back() override;

protected:
    void viewDidLoad() override;

private:
    void reload();
    void show();
    FormSection card(const ExamResult &booked);

    void showSites(const ExamResult &booked);
    void showVoucher(const ExamResult &booked);
    void showAttention(const ExamResult &booked);
    void cancel(const ExamResult &booked);

    ExamModel applyTestM_;
    Newest checks_;
    std::shared_ptr<Form> form_;
};
