#pragma once

#include "features/progress/progress.h"
#include "ui/BaseViewController.h"

/// The last page of an application: it is in, how to follow it, and what the office wants known now.
class SubmittedController : public BaseViewController
{
public:
    explicit SubmittedController(Submitted application);
    /// Past the form and its submit button, to where the business began.
    void back() override;

protected:
    void viewDidLoad() override;

private:
    const Submitted application_;
};
