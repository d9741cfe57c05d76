#pragma once

#include "ui/CodeStepController.h"

/// The second step back into a suspended account: a code sent to its phone.
class EnableUserVerifyViewController : public CodeStepController
{
public:
    EnableUserVerifyViewController(const QString &phone, std::function<void()> enabled);

protected:
    void submit(const QString &code) override;

private:
    const std::function<void()> enabled_;
};
