#pragma once

#include "ui/BaseViewController.h"

class CustomSegmentView;

/// Which transport units the user drives for: with his licence, and with his vehicles. Where none is bound yet, that
/// comes first.
class BindingUnitViewController : public BaseViewController
{
public:
    BindingUnitViewController() { setTitle("绑定单位申请"); }

protected:
    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    std::vector<std::shared_ptr<ViewController>> shownChildren() const override;

private:
    void learnBindings();
    /// What the chosen segment shows.
    void showPage();
    std::shared_ptr<ViewController> makePage(bool ofVehicles, bool isBound);

    std::shared_ptr<CustomSegmentView> segmentView_;
    bool isBound_[2] = {}; // the licence, and any vehicle: as last known, for while they are renewed nobody knows
    std::shared_ptr<ViewController> pages_[2][2], shown_; // of licences and vehicles: to bind, and bound
};
