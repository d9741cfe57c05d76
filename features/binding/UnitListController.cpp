#include "features/binding/UnitListController.h"

#include "features/binding/ApplyUnitBindViewController.h"
#include "features/binding/ApplyUnitDetailViewController.h"
#include "features/binding/ApplyUnitDriveDetailViewController.h"
#include "features/binding/UnitCell.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"

void UnitListController::viewDidLoad()
{
    table_ = add<TableView>(view()->bounds());
    table_->setSeparatorInset(0);
    table_->setSource(this);
    affiliations_.start(*this, table_, {}, [this](const auto &page) {
        if (side_ == UnitSide::Licences)
            UnitManager::shared().licences(page.answer());
        else
            UnitManager::shared().vehicles(page.answer());
    });
    NotificationCenter::shared().observe(weak_from_this(),
                                         side_ == UnitSide::Licences ? "reloadbingunitdriver" : "reloadbingunitcar",
                                         [this](auto &) { affiliations_.setOutdated(); });
}

std::shared_ptr<TableCell> UnitListController::cellForRow(const IndexPath &path)
{
    const Affiliation &affiliation = affiliations_.rows()[path.row];
    const auto cell = table_->dequeue<UnitCell>("affiliation");
    cell->setAffiliation(affiliation, [=, this] { pressed(affiliation); });
    return cell;
}

void UnitListController::pressed(const Affiliation &affiliation)
{
    if (UnitReview::of(affiliation).isAffiliated)
        confirm(affiliation.isVehicle() ? "请确认是否要解除机动车挂靠绑定?" : "请确认是否要解除驾驶证挂靠绑定?",
                whileOpen([=, this] { end(affiliation); }), "解除绑定");
    else if (affiliation.isVehicle())
        UnitManager::shared().checkOutCarbindUnit(affiliation, awaited([=, this] { apply(affiliation); }));
    else
        apply(affiliation);
}

void UnitListController::end(const Affiliation &affiliation)
{
    UnitManager::shared().end(affiliation, submitted([=, this] { awaitReview(affiliation, UnitReview::endAskedFor); }));
}

/// The list that is loaded anew then may not come, and nobody should ask twice.
void UnitListController::awaitReview(const Affiliation &affiliation, const QString &gkshzt)
{
    auto &rows = affiliations_.rows();
    if (const auto row = std::ranges::find(rows, affiliation); row != rows.end())
        row->gkshzt = gkshzt;
    table_->reloadData();
}

void UnitListController::apply(const Affiliation &affiliation)
{
    const auto done = whileOpen([=, this] {
        awaitReview(affiliation, UnitReview::appliedFor);
        navigationController()->popTo(*parent());
    });
    const auto form = [=](const SearUnitEntity &unit) -> std::shared_ptr<ViewController> {
        if (affiliation.isVehicle())
            return make<ApplyUnitDetailViewController>(affiliation, unit, done);
        return make<ApplyUnitDriveDetailViewController>(affiliation, unit, done);
    };
    open(make<ApplyUnitBindViewController>(affiliation.isVehicle() ? "机动车申请" : "驾驶证申请", form));
}
