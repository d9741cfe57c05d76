#include "features/regions/regions.h"

#include "features/regions/ProvinceViewController.h"
#include "platform/NotificationCenter.h"
#include "ui/LaterScreen.h"
#include "ui/RootContainer.h"
#include "ui/Toast.h"

std::shared_ptr<ViewController> makeDirectoryViewController()
{
    return make<LaterScreen>("指南");
}

void openPlace(BaseViewController &, const DirectoryModel &, SiteKind, const QString & /*title*/)
{
    notBuiltYet("BaseMapController");
}

void openPlaces(BaseViewController &, const QList<DirectoryModel> &, SiteKind, const QString & /*title*/)
{
    notBuiltYet("BaseMapController");
}

std::shared_ptr<ViewController> makeProvinceViewController(RegionChooser chooser)
{
    return make<ProvinceViewController>(std::move(chooser));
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
