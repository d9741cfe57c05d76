#pragma once

#include "core/PausedSession.h"
#include "ui/BaseViewController.h"

class FieldRow;

/// The way back into a suspended account, whoever is signed in: first it is named and proven by its password.
class EnableUserViewController : public BaseViewController
{
public:
    EnableUserViewController() { setTitle("启用账户"); }
    void back() override;

protected:
    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;

private:
    QString fault() const;
    void nextStep();
    void verifyPhone(const QString &phone);
    void finish();

    std::shared_ptr<FieldRow> id_, name_, pwd_, phone_;
    std::optional<PausedSession> paused_; // from the check to the end of the next screen
};
