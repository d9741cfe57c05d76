#pragma once

#include "ui/BaseViewController.h"

class FieldRow;

/// The first step towards a new password: whose account it is.
class FindPwdOneController : public BaseViewController
{
public:
    explicit FindPwdOneController(QString userId);

protected:
    void viewDidLoad() override;

private:
    void nextStep();

    const QString userId_; // as far as the sign-in knows it
    std::shared_ptr<FieldRow> number_, name_;
};
