#include "features/regions/DirectoryViewController.h"

#include "features/regions/BaiduLocationManager.h"
#include "features/regions/BaseMapController.h"
#include "features/regions/DirectoryManager.h"
#include "features/regions/DirectorySearchController.h"
#include "features/regions/regions.h"
#include "platform/NavigationController.h"
#include "ui/Text.h"

void DirectoryViewController::viewDidLoad()
{
    addBarButtons();
    settleCity();
    const QRectF all = view()->bounds();
    offices_ = std::make_unique<OfficeList>(*this, all.adjusted(0, BusinessPanel::closedHeight - 1, 0, 0));
    offices_->onAnswer([this](const Reply<Nothing> &reply) {
        if (const auto map = map_.lock())
            map->take(offices_->offices(), reply.message);
    });
    businesses_ = add<BusinessPanel>(all);
    businesses_->onChoose([this] { loadDirectoryData(); });

    makeToastActivity("定位中...");
    // Distances need the phone's place, the offices themselves don't: they come whatever the answer is.
    BaiduLocationManager::shareLocation().awaitPosition(whileOpen([this](const auto &, const QString &) {
        hideToastActivity();
        loadDirectoryData();
    }));
}

void DirectoryViewController::back()
{
    if (businesses_->isOpen())
        businesses_->close();
    else
        BaseViewController::back();
}

void DirectoryViewController::addBarButtons()
{
    cityButton_ = barButton(Image::named("city_down"), [this] { cityButtonPressed(); });
    cityButton_->setFont(systemFont(16));
    cityButton_->setImagePlace(ImagePlace::Right);
    navigationItem().right = {barButton(Image::named("icon_location"), [this] { locationButtonPressed(); }),
                              barButton(Image::named("icon_search"), [this] { searchButtonPressed(); })};
}

void DirectoryViewController::settleCity()
{
    const ProcityResultDataProvCity region = ownRegion();
    askOwnRegion(Host::Directory);
    setCity(filterCity(region.csmc), region.fzjg);
}

void DirectoryViewController::setCity(const QString &name, const QString &office)
{
    fzjg_ = office;
    cityButton_->setTitle(name);
    cityButton_->sizeToFit();
    cityButton_->setWidth(qMin(cityButton_->width(), view()->width() / 3)); // the title needs its room
    navigationItem().left = {cityButton_};
    updateNavigationItem();
}

void DirectoryViewController::loadDirectoryData()
{
    // The offices of one business never stand under the name of another.
    offices_->clear();
    offices_->search([this](const Answer<QList<DirectoryModel>> &found) {
        const auto phone = BaiduLocationManager::shareLocation().lastPosition();
        DirectoryManager::shared().searchDirectoryWithKeyWord("", fzjg_, businesses_->chosen().ywfw, phone, found);
    });
}

void DirectoryViewController::cityButtonPressed()
{
    const auto chosen = [this](const ProcityResultDataProvCity &region) {
        SecurityAuth::shared().setHost(Host::Directory, region.ym);
        setCity(region.csmc, region.fzjg);
        loadDirectoryData();
    };
    open(makeProvinceViewController({.chosen = whileOpen(chosen)}));
}

void DirectoryViewController::locationButtonPressed()
{
    map_ = openPlaces(*this, offices_->offices(), SiteKind::Office, businesses_->chosen().name);
}

void DirectoryViewController::searchButtonPressed()
{
    open(make<DirectorySearchController>(fzjg_));
}
