#include "features/violations/BankOutletsViewController.h"

#include "features/regions/BaiduLocationManager.h"
#include "features/regions/regions.h"
#include "features/violations/BankOutletsCell.h"
#include "features/violations/IllegalManager.h"
#include "platform/NavigationController.h"

BankOutletsViewController::BankOutletsViewController(Outlets kind, const QString &fzjg) : kind_(kind), fzjg_(fzjg)
{
    setTitle(kind == Outlets::Handling ? "违法处理网点" : "银行网点");
}

void BankOutletsViewController::viewDidLoad()
{
    navigationItem().right = {barButton(Image::named("icon_location"), [this] { showMap(); })};
    updateNavigationItem();
    table_ = add<TableView>(view()->bounds(), TableStyle::Grouped);
    table_->setSource(this);
    locatePhone();
    loadData();
}

void BankOutletsViewController::locatePhone()
{
    auto &locator = BaiduLocationManager::shareLocation();
    if (const auto &known = locator.currentGeoResult())
        phone_ = known->location;
    locator.awaitLocation(whileOpen([this](const std::optional<Address> &address, const QString &error) {
        if (!address || address->address.isEmpty())
            return makeToast(error);
        phone_ = address->location;
        table_->reloadData();
    }));
}

void BankOutletsViewController::loadData()
{
    const QString type = kind_ == Outlets::Handling ? "0401" : "0406";
    const auto show = [this](const QList<BankOutletsData> &outlets) {
        std::ranges::transform(outlets, std::back_inserter(outlets_), &DirectoryModel::of);
        table_->reloadData();
    };
    IllegalManager::shared().getBankOutletsByTypeID(type, fzjg_, awaited(show));
}

std::shared_ptr<TableCell> BankOutletsViewController::cellForRow(const IndexPath &path)
{
    const DirectoryModel &outlet = outlets_[path.section];
    const auto cell = table_->dequeue<BankOutletsCell>("BankOutletsCell");
    cell->config(outlet, distanceText(phone_, outlet.position),
                 [this, outlet] { openPlace(*this, outlet, SiteKind::Office); });
    return cell;
}

void BankOutletsViewController::showMap()
{
    openPlaces(*this, outlets_, kind_ == Outlets::Handling ? SiteKind::Handling : SiteKind::Bank, title());
}
