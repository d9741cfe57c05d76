#pragma once

#include "features/binding/UnitManager.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

enum class UnitSide { Licences, Vehicles };

/// The user's licences or his vehicles with the units that he drives for: applied for here, and ended.
class UnitListController : public BaseViewController, private TableSource
{
public:
    explicit UnitListController(UnitSide side) : side_(side) { setTitle("绑定单位申请"); }

protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override { return int(affiliations_.rows().size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;

    void pressed(const Affiliation &affiliation);
    void end(const Affiliation &affiliation);
    void apply(const Affiliation &affiliation);
    void awaitReview(const Affiliation &affiliation, const QString &gkshzt);

    const UnitSide side_;
    std::shared_ptr<TableView> table_;
    PagedList<Affiliation> affiliations_;
};
