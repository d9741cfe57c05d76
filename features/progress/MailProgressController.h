#pragma once

#include "features/progress/ProgressRecords.h"
#include "ui/BaseViewController.h"

/// Where the post has seen the documents, the last place first.
class MailProgressController : public BaseViewController
{
public:
    explicit MailProgressController(const BusinessProgressDetailModel &model);

protected:
    void viewDidLoad() override;

private:
    const BusinessProgressDetailModel model_;
};
