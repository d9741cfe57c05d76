#pragma once

#include "features/exam_booking/ExamRecords.h"
#include "ui/ConfirmController.h"

/// Cancels a booking.
class CancelExamController : public ConfirmController
{
public:
    explicit CancelExamController(ExamResult booked);

protected:
    std::vector<FormSection> facts() override;
    void submit(const QString &code) override;

private:
    const ExamResult booked_;
};
