#pragma once

#include "features/binding/UnitManager.h"
#include "ui/BaseViewController.h"

class UnitChoiceRow;

/// Applies for a vehicle to drive for a unit.
class ApplyUnitDetailViewController : public BaseViewController
{
public:
    ApplyUnitDetailViewController(Affiliation vehicle, SearUnitEntity unit, std::function<void()> done);

protected:
    void viewDidLoad() override;

private:
    void submit();

    const Affiliation vehicle_;
    const SearUnitEntity unit_;
    const std::function<void()> done_;
    std::shared_ptr<UnitChoiceRow> type_, range_, recorder_, gps_;
};
