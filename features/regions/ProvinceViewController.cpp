#include "features/regions/ProvinceViewController.h"

#include "features/regions/BaiduLocationManager.h"
#include "features/regions/CityViewController.h"
#include "ui/Text.h"

static constexpr int placeSection = 0; // the provinces follow in the next one

ProvinceViewController::ProvinceViewController(RegionChooser opened)
    : RegionListController(std::make_shared<const RegionChooser>(std::move(opened)))
{
    setTitle(chooser->title);
}

void ProvinceViewController::viewDidLoad()
{
    RegionListController::viewDidLoad();
    table->onRefresh([this] { loadData(); });
    if (!chooser->registered)
        loadLocation();
    loadData();
}

// What was opened the last time shows at once, and stays when the network does not answer.
void ProvinceViewController::loadData()
{
    RegionManager::shared().keptProvinceList(whileOpen([this](const auto &kept) { show(kept.data); }));
    const QString url = chooser->isFromRegisterPage ? QString() : SecurityAuth::shared().hostUrl();
    RegionManager::shared().provinceList(url, awaited([this](const Reply<Regions> &reply) {
                                             table->endRefresh();
                                             reply.ok() ? show(reply.data) : makeToast(reply.message);
                                         }));
}

void ProvinceViewController::show(const Regions &provinces)
{
    regions = provinces;
    table->reloadData();
}

void ProvinceViewController::loadLocation()
{
    place = Place::Locating;
    provinceString.clear();
    loction = "正在定位...";
    table->reloadRows({{placeSection, 0}});
    BaiduLocationManager::shareLocation().awaitLocation(whileOpen([this](const auto &address, const QString &error) {
        place = error.isNull() ? Place::Found : Place::Failed;
        provinceString = error.isNull() ? address->province : QString();
        loction = error.isNull() ? address->city : error;
        table->reloadRows({{placeSection, 0}});
    }));
}

int ProvinceViewController::numberOfRows(int section)
{
    return section == placeSection ? 1 : RegionListController::numberOfRows(section);
}

QString ProvinceViewController::placeText() const
{
    if (!chooser->registered)
        return trim(filterValidStr(provinceString) + " " + loction);
    const QString &registered = SecurityAuth::shared().registerLocation;
    return validOr(registered, "未知");
}

std::shared_ptr<TableCell> ProvinceViewController::cellForRow(const IndexPath &path)
{
    if (path.section != placeSection)
        return RegionListController::cellForRow(path);
    const auto cell = table->dequeue<TableCell>("place");
    if (!chooser->registered)
        cell->imageView()->setImage(Image::named("register_location"));
    cell->textLabel()->setMaxLines(0);
    cell->textLabel()->setText(placeText());
    return cell;
}

// What keeps the phone from being located may take several lines to say.
qreal ProvinceViewController::heightForRow(const IndexPath &path)
{
    const qreal usual = RegionListController::heightForRow(path);
    if (path.section != placeSection)
        return usual;
    constexpr qreal roomBesideText = 62, roomAboveAndBelow = 20;
    const QSizeF text = sizeWithFont(placeText(), systemFont(17), view()->width() - roomBesideText);
    return std::max(usual, text.height() + roomAboveAndBelow);
}

std::shared_ptr<View> ProvinceViewController::headerView(int section)
{
    const QString ownPlace = chooser->registered ? "  注册省市" : "  当前省市";
    const auto label = make<Label>(QRectF(), section == placeSection ? ownPlace : "  当前已开通省份");
    label->setFont(systemFont(14));
    return label;
}

void ProvinceViewController::didSelectRow(const IndexPath &path)
{
    if (path.section == placeSection)
        pickedPlace();
    else
        RegionListController::didSelectRow(path);
}

void ProvinceViewController::pickedPlace()
{
    if (!chooser->registered)
        return pickedLocatedCity();
    if (!isValid(SecurityAuth::shared().registerLocation))
        return;
    chooser->registered();
    close();
}

void ProvinceViewController::pickedLocatedCity()
{
    if (place == Place::Failed)
        return loadLocation();
    if (place == Place::Locating)
        return;
    if (!isValid(provinceString) || !isValid(loction))
        return makeToast("未获取到当前城市GPS信息");
    if (!chooser->located)
        return checkCityIsOpen();
    chooser->located(provinceString, loction);
    close();
}

void ProvinceViewController::checkCityIsOpen()
{
    const auto found = [this](const CityByPositionResultData &city) {
        choose({.fzjg = city.fzjg, .ym = city.ym, .csmc = city.csmc, .provinceName = provinceString});
    };
    RegionManager::shared().getCityByPosition(QString(loction).remove("市"), awaited(found, "验证中..."));
}

std::shared_ptr<ViewController> ProvinceViewController::nextLevel(const ProcityResultData &province,
                                                                  const Regions &cities)
{
    return make<CityViewController>(chooser, province, cities);
}
