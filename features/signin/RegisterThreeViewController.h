#pragma once

#include "features/signin/LoginRegisterModel.h"
#include "ui/CodeStepController.h"

/// The last step of a registration: its phone is somebody's own.
class RegisterThreeViewController : public CodeStepController
{
public:
    explicit RegisterThreeViewController(const LoginRegisterModel &user);

protected:
    void submit(const QString &code) override;

private:
    LoginRegisterModel user_;
};
