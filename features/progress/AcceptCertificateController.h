#pragma once

#include "features/progress/ProgressRecords.h"
#include "ui/BaseViewController.h"

/// The certificate that an office has accepted an application, with its code.
class AcceptCertificateController : public BaseViewController
{
public:
    explicit AcceptCertificateController(const BusinessProgressDetailModel &model);

protected:
    void viewDidLoad() override;

private:
    const BusinessProgressDetailModel model_;
};
