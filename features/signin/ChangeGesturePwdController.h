#pragma once

#include "ui/BaseViewController.h"

class TextField;

/// Asks for the login password before the pattern may be replaced.
class ChangeGesturePwdController : public BaseViewController
{
public:
    /// With `confirmed`, whoever opened this screen takes the new pattern; otherwise it does so itself.
    explicit ChangeGesturePwdController(std::function<void()> confirmed = {});

protected:
    void viewDidLoad() override;
    void viewDidDisappear(bool animated) override;

private:
    void addPasswordField(const QRectF &frame);
    void loginMe();
    void drawNewPattern();

    std::function<void()> confirmed_;
    std::shared_ptr<TextField> pwdField_;
};
