#pragma once

#include "ui/CodeStepController.h"

/// The second step towards a new password: the account's phone is at hand.
class FindPwdTwoController : public CodeStepController
{
public:
    explicit FindPwdTwoController(const QString &phone);

protected:
    void submit(const QString &code) override;
};
