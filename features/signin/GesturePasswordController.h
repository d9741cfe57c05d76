#pragma once

#include "features/signin/GesturePasswordView.h"
#include "features/signin/signin.h"
#include "platform/Timer.h"
#include "ui/BaseViewController.h"

class FingerprintPasswordViewController;

/// Lets nobody into a signed-in account but who knows its pattern or has its owner's finger.
/// Without a pattern, whoever has just given the password draws one, twice; anybody else must sign in again.
class GesturePasswordController : public BaseViewController
{
public:
    explicit GesturePasswordController(LockOpening opening);
    /// No lock: takes a new pattern in place of the old one from somebody who has just given the password.
    explicit GesturePasswordController(std::function<void()> changed);

protected:
    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void viewWillDisappear(bool animated) override;

private:
    void askForPattern();
    void askForNewPattern();
    void addPad();
    void removePad();

    bool verification(const QString &pattern);
    bool resetPassword(const QString &pattern);
    bool takeFirstDrawing(const QString &pattern);

    void offerFingerprint();
    void showFingerprint(std::optional<double> secondsToPrompt);
    void hideFingerprint();
    OtherWay besidesFingerprint();
    void acceptFingerprint();

    void loadHomeView();
    void forget();

    const LockOpening opening_ = LockOpening::AfterSignIn;
    const std::function<void()> changed_;
    int triesLeft_ = 5;
    QString previousString_; // the first drawing of a new pattern
    std::shared_ptr<GesturePasswordView> gesturePasswordView_;
    std::shared_ptr<FingerprintPasswordViewController> fingerprintPasswordViewCtrl_;
    Timer prompt_;
};
