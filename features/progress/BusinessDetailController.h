#pragma once

#include "features/progress/ProgressRecords.h"
#include "ui/BaseViewController.h"

/// One application: what it is about, and its steps with what they have to show.
class BusinessDetailController : public BaseViewController
{
public:
    explicit BusinessDetailController(const FiledApplication &application);

protected:
    void viewDidLoad() override;

private:
    void show(const BusinessProgressDetailModel &model);

    const FiledApplication application_;
};
