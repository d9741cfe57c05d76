#pragma once

#include "features/signin/GesturePasswordView.h"
#include "platform/Fingerprint.h"
#include "ui/BaseViewController.h"

/// Opens the phone's prompt for the owner's finger, over the pattern pad.
class FingerprintPasswordViewController : public BaseViewController
{
public:
    FingerprintPasswordViewController(std::function<void()> accepted, OtherWay otherWay)
        : accepted_(std::move(accepted)), otherWay_(std::move(otherWay))
    {
    }

    void openPrompt();

protected:
    void viewDidLoad() override;

private:
    void handle(FingerprintOutcome outcome);

    std::function<void()> accepted_;
    OtherWay otherWay_;
};
