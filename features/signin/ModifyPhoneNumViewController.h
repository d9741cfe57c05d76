#pragma once

#include "core/Reply.h"
#include "features/signin/LoginRegisterModel.h"
#include "ui/BaseViewController.h"

class FieldRow;
class PhoneCodeRow;

/// Puts another phone number on file, with which the registration is complete.
class ModifyPhoneNumViewController : public BaseViewController
{
public:
    ModifyPhoneNumViewController(RegisterType registerStyle, QString defaultPhoneNum);

    /// To the step of the registration that led here, past the notice in between.
    void back() override;

protected:
    void viewDidLoad() override;

private:
    void sendCode();
    QString fault() const;
    void submit();
    void take(const Reply<Nothing> &answer);

    const RegisterType registerStyle_;
    const QString defaultPhoneNum_;
    std::shared_ptr<FieldRow> phone_;
    std::shared_ptr<PhoneCodeRow> code_;
};
