#pragma once

#include "features/payments/ExamFeeManager.h"
#include "ui/BaseViewController.h"

/// The voucher of paid exam fees, with a code for each of them.
class ExamCostCredentialDetailViewController : public BaseViewController
{
public:
    explicit ExamCostCredentialDetailViewController(const ExamFeeCredentialData &data);

protected:
    void viewDidLoad() override;

private:
    ExamFeeCredentialData data_;
};
