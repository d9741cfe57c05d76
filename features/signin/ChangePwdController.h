#pragma once

#include "ui/BaseViewController.h"
#include "ui/NewPasswordRows.h"

/// Replaces the login password. Whoever has done so signs in with the new one.
class ChangePwdController : public BaseViewController
{
public:
    ChangePwdController() { setTitle("修改密码"); }

protected:
    void viewDidLoad() override;

private:
    QString fault() const;
    void changeMe();

    std::shared_ptr<FieldRow> old_;
    std::optional<NewPasswordRows> new_;
    bool wasSent_ = false; // from then on only the server knows which password holds
};
