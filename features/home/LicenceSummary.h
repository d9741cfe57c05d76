#pragma once

#include "platform/View.h"

class Button;
class Label;
class UICZLProgressViewRing;
struct drvsData;

/// Number, points and validity of the licence, above its reminders.
class LicenceSummary : public View
{
public:
    LicenceSummary();

    void setLicence(const drvsData &licence);
    /// A tap on what the ring says.
    void onPoints(std::function<void()> action);

private:
    void setPoints(double points);

    std::shared_ptr<Button> driverLabel_, validView_;
    std::shared_ptr<Label> countLabel_;
    std::shared_ptr<UICZLProgressViewRing> scoreProgressView_;
};
