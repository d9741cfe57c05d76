#pragma once

#include "ui/BaseViewController.h"

class AccountField;
class FieldRow;

/// The first step towards a new password: whose account it is.
class FindPwdOneController : public BaseViewController
{
public:
    /// The sign-in's field says who that may be.
    explicit FindPwdOneController(const AccountField &signIn);

protected:
    void viewDidLoad() override;

private:
    void nextStep();

    const std::shared_ptr<AccountField> number_;
    std::shared_ptr<FieldRow> name_;
};
