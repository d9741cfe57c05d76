#include "features/regions/regions.h"

#include "core/SecurityAuth.h"
#include "features/regions/BaseMapController.h"
#include "features/regions/DirectoryViewController.h"
#include "features/regions/LocalCitySelection.h"
#include "features/regions/ProvinceViewController.h"
#include "platform/NotificationCenter.h"
#include "ui/RootContainer.h"

std::shared_ptr<ViewController> makeDirectoryViewController()
{
    return make<DirectoryViewController>();
}

void openPlace(BaseViewController &from, const DirectoryModel &place, SiteKind kind, const QString &title)
{
    from.open(make<BaseMapController>(place, kind, title));
}

std::shared_ptr<BaseMapController> openPlaces(BaseViewController &from, const QList<DirectoryModel> &places,
                                              SiteKind kind, const QString &title)
{
    auto map = make<BaseMapController>(places, kind, title);
    from.open(map);
    return map;
}

std::shared_ptr<ViewController> makeProvinceViewController(RegionChooser chooser)
{
    return make<ProvinceViewController>(std::move(chooser));
}

void chooseRegion(BaseViewController &from, const std::function<void(const ProcityResultDataProvCity &)> &chosen,
                  RegionChooser chooser)
{
    chooser.chosen = from.whileOpen(chosen);
    chooser.registered = from.whileOpen([chosen] { chosen(ownRegion()); });
    from.open(makeProvinceViewController(std::move(chooser)));
}

ProcityResultDataProvCity ownRegion()
{
    const SecurityAuth &session = SecurityAuth::shared();
    if (session.loginFlag)
        return {.fzjg = session.userinfo.userinfo.fzjg, .ym = session.hostUrl(), .csmc = session.registerLocation};
    return {.fzjg = LocalCitySelection::fzjg(), .ym = LocalCitySelection::url(), .csmc = LocalCitySelection::city()};
}

void askOwnRegion(Host module)
{
    SecurityAuth &session = SecurityAuth::shared();
    if (session.loginFlag)
        session.resetHost(module);
    else
        session.setHost(module, LocalCitySelection::url());
}

static void enterAsGuest()
{
    SecurityAuth::shared().becomeGuest();
    RootContainer &root = RootContainer::shared();
    root.setupTabbarController();
    root.reloadHome();
    root.showController(Overlay::None);
}

static void tellHome(const ProcityResultDataProvCity &region)
{
    if (!SecurityAuth::shared().loginFlag)
        NotificationCenter::shared().post("kHomeSelectProvinceNotification", region);
}

std::shared_ptr<ViewController> makeProvinceViewController(int pushType)
{
    return makeProvinceViewController(RegionChooser{.chosen = [pushType](const ProcityResultDataProvCity &region) {
        LocalCitySelection::choose(region.csmc, region.fzjg, region.ym);
        if (pushType == ForGuestEntry)
            enterAsGuest();
        else
            tellHome(region);
    }});
}
