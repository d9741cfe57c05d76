#pragma once

#include "features/binding/UnitManager.h"
#include "ui/BaseViewController.h"

#include <QDate>

class FieldRow;
class UnitChoiceRow;
class ValueRow;

/// Applies for the user's licence to drive for a unit.
class ApplyUnitDriveDetailViewController : public BaseViewController
{
public:
    ApplyUnitDriveDetailViewController(Affiliation licence, SearUnitEntity unit, std::function<void()> done);

protected:
    void viewDidLoad() override;

private:
    void chooseIssueDate();
    void submit();

    const Affiliation licence_;
    const SearUnitEntity unit_;
    const std::function<void()> done_;
    std::shared_ptr<UnitChoiceRow> type_;
    std::shared_ptr<FieldRow> certificate_;
    std::shared_ptr<ValueRow> issued_;
    QDate issueDate_;
};
