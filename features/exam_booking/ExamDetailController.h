#pragma once

#include "features/exam_booking/exam_booking.h"
#include "features/exam_booking/ExamManager.h"
#include "ui/BaseViewController.h"

class Form;

/// The voucher of a booked test, which the learner brings along.
class ExamDetailController : public BaseViewController
{
public:
    explicit ExamDetailController(ExamVoucher voucher);

protected:
    void viewDidLoad() override;

private:
    void show(const PreaprintResultData &receipt);

    const ExamVoucher voucher_;
    std::shared_ptr<Form> form_;
};
