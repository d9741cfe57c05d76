#pragma once

#include "features/exam_booking/ExamModel.h"
#include "ui/ConfirmController.h"

/// The last step of a booking.
class ATAUTOQrxxViewController : public ConfirmController
{
public:
    explicit ATAUTOQrxxViewController(ExamModel booking);
    /// Not to the choices of what has been booked by now.
    void back() override;

protected:
    std::vector<FormSection> facts() override;
    void submit(const QString &code) override;

private:
    void showBookings();

    const ExamModel applyTestM_;
    bool isBooked_ = false; // only the page that shows it is still to come
};
