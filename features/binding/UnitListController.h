#pragma once

#include "features/binding/UnitManager.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

enum class UnitSide { Licences, Vehicles };

/// The user's licences or his vehicles with the units that he drives for: applied for here, and ended.
class UnitListController : public BaseViewController, private TableSource
{
public:
    explicit UnitListController(UnitSide side) : side_(side) { setTitle("绑定单位申请"); }

protected:
    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;

private:
    int numberOfRows(int) override { return int(rows_.size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;

    void load();
    void pressed(const Affiliation &affiliation);
    void end(const Affiliation &affiliation);
    void apply(const Affiliation &affiliation);

    const UnitSide side_;
    QList<Affiliation> rows_;
    bool isOutdated_ = true; // until an answer came
    std::shared_ptr<TableView> table_;
};
