#include "features/regions/RegionListController.h"

#include "platform/NavigationController.h"
#include "ui/DesignScale.h"
#include "ui/Text.h"

static const QString notOpenYet = "当前平台未开通";

RegionListController::RegionListController(Chooser chooser, Regions regions)
    : chooser_(std::move(chooser)), regions_(std::move(regions))
{
}

void RegionListController::viewDidLoad()
{
    table_ = add<TableView>(view()->bounds(), TableStyle::Grouped);
    table_->setSource(this);
}

int RegionListController::numberOfRows(int)
{
    return int(regions_.size());
}

std::shared_ptr<TableCell> RegionListController::cellForRow(const IndexPath &path)
{
    const auto cell = table_->dequeue<TableCell>("region");
    cell->textLabel()->setText(regions_[path.row].csmc);
    return cell;
}

qreal RegionListController::heightForRow(const IndexPath &)
{
    return DesignScale::ofScreen().y(44);
}

void RegionListController::didSelectRow(const IndexPath &path)
{
    picked(regions_[path.row]);
}

void RegionListController::openRegion(const ProcityResultData &region)
{
    const auto answered = [this, region](const Reply<Regions> &reply) {
        if (reply.codeIndex == ResultCodeList::NoData)
            return choose({.fzjg = region.fzjg, .ym = region.ym, .csmc = region.csmc, .provinceName = ""});
        if (!reply.ok())
            return makeToast(reply.message);
        if (reply.data.isEmpty())
            return makeToast(notOpenYet);
        open(nextLevel(region, reply.data));
    };
    RegionManager::shared().cityList(region, awaited(answered));
}

void RegionListController::choose(const ProcityResultDataProvCity &region)
{
    if (!isValid(region.csmc) || !isValid(region.fzjg) || !isValid(region.ym))
        return makeToast(notOpenYet);
    chooser_->chosen(region);
    close();
}

void RegionListController::close()
{
    if (isLeft()) // the choice has already opened something else in place of the chooser
        return;
    const auto &screens = navigationController()->viewControllers();
    const auto firstLevel = std::ranges::find_if(screens, [](const std::shared_ptr<ViewController> &screen) {
        return dynamic_cast<RegionListController *>(screen.get()) != nullptr;
    });
    navigationController()->popTo(**std::prev(firstLevel));
}
