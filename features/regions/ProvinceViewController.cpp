#include "features/regions/ProvinceViewController.h"

#include "features/regions/BaiduLocationManager.h"
#include "features/regions/CityViewController.h"
#include "ui/Text.h"
#include "ui/Toast.h"

static constexpr int placeSection = 0; // the provinces follow in the next one

ProvinceViewController::ProvinceViewController(RegionChooser chooser)
    : RegionListController(std::make_shared<const RegionChooser>(std::move(chooser)))
{
    setTitle(chooser_->title);
}

void ProvinceViewController::viewDidLoad()
{
    RegionListController::viewDidLoad();
    table_->onRefresh([this] { loadData(); });
    if (!chooser_->registered)
        loadLocation();
    loadData();
}

// What came the last time shows at once, and stays when the network does not answer.
void ProvinceViewController::loadData()
{
    RegionManager::shared().keptProvinceList(whileOpen([this](const auto &kept) { show(kept.data); }));
    const QString url = chooser_->isFromRegisterPage ? QString() : SecurityAuth::shared().hostUrl();
    RegionManager::shared().provinceList(url, awaited([this](const Reply<Regions> &reply) {
                                             table_->endRefresh();
                                             if (reply.ok())
                                                 return show(reply.data);
                                             makeToast(reply.message);
                                             if (regions_.isEmpty())
                                                 offerToLoadAgain();
                                         }));
}

// Below the phone's place, which can be chosen all the same.
void ProvinceViewController::offerToLoadAgain()
{
    const auto offer = make<View>(QRectF(0, 0, view()->width(), 280));
    showFailedLoad(*offer, whileOpen([this] { loadData(); }));
    table_->setFooter(offer);
}

void ProvinceViewController::show(const Regions &provinces)
{
    table_->setFooter(nullptr);
    regions_ = provinces;
    table_->reloadData();
}

void ProvinceViewController::loadLocation()
{
    place_ = Place::Locating;
    provinceString_.clear();
    loction_ = "正在定位...";
    table_->reloadRows({{placeSection, 0}});
    BaiduLocationManager::shareLocation().awaitLocation(whileOpen([this](const auto &address, const QString &error) {
        place_ = error.isNull() ? Place::Found : Place::Failed;
        provinceString_ = error.isNull() ? address->province : QString();
        loction_ = error.isNull() ? address->city : error;
        table_->reloadRows({{placeSection, 0}});
    }));
}

int ProvinceViewController::numberOfRows(int section)
{
    return section == placeSection ? 1 : RegionListController::numberOfRows(section);
}

QString ProvinceViewController::placeText() const
{
    if (!chooser_->registered)
        return trim(filterValidStr(provinceString_) + " " + loction_);
    const QString &registered = SecurityAuth::shared().registerLocation;
    return validOr(registered, "未知");
}

std::shared_ptr<TableCell> ProvinceViewController::cellForRow(const IndexPath &path)
{
    if (path.section != placeSection)
        return RegionListController::cellForRow(path);
    const auto cell = table_->dequeue<TableCell>("place");
    if (!chooser_->registered)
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
    const QString ownPlace = chooser_->registered ? "  注册省市" : "  当前省市";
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
    if (!chooser_->registered)
        return pickedLocatedCity();
    if (!isValid(SecurityAuth::shared().registerLocation))
        return;
    chooser_->registered();
    close();
}

void ProvinceViewController::pickedLocatedCity()
{
    if (place_ == Place::Failed)
        return loadLocation();
    if (place_ == Place::Locating)
        return;
    if (!isValid(provinceString_) || !isValid(loction_))
        return makeToast("未获取到当前城市GPS信息");
    if (!chooser_->located)
        return checkCityIsOpen();
    chooser_->located(provinceString_, loction_);
    close();
}

void ProvinceViewController::checkCityIsOpen()
{
    const auto found = [this](const CityByPositionResultData &city) {
        choose({.fzjg = city.fzjg, .ym = city.ym, .csmc = city.csmc, .provinceName = provinceString_});
    };
    RegionManager::shared().getCityByPosition(QString(loction_).remove("市"), awaited(found, "验证中..."));
}

std::shared_ptr<ViewController> ProvinceViewController::nextLevel(const ProcityResultData &province,
                                                                  const Regions &cities)
{
    return make<CityViewController>(chooser_, province, cities);
}
