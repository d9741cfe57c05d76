#pragma once

#include "features/signin/CodeStepController.h"
#include "features/signin/LoginRegisterModel.h"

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

/// Leads back to the sign-in, where nothing is left of an earlier user.
void finishRegistration(const ViewController &screen, const QString &message);
