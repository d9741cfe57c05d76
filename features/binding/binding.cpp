#include "features/binding/binding.h"

#include "features/binding/AddCarController.h"
#include "features/binding/AddDriverController.h"
#include "features/binding/BindingManager.h"
#include "features/binding/BindingUnitViewController.h"
#include "features/binding/ChangeLxfsViewController.h"
#include "features/binding/HomeCarViewController.h"
#include "features/binding/MyCarViewController.h"
#include "features/binding/MyDriverViewController.h"
#include "features/binding/ScoreDetailViewController.h"
#include "features/vehicle_business/vehicle_business.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"
#include "ui/CljyXzViewController.h"

namespace {

bool hasCars()
{
    return !SecurityAuth::shared().currentCarArray.isEmpty();
}

template<class Screen>
void openScreen(BaseViewController &from)
{
    from.open(make<Screen>());
}

void openNotice(BaseViewController &from, BusinessStyle style, const QString &fzjg, const ContactChange &change)
{
    const auto agreed = [change](BaseViewController &page) { page.open(make<ChangeLxfsViewController>(change)); };
    from.open(make<CljyXzViewController>(BusinessNotice{.businessStyle = style, .fzjg = fzjg, .agreed = agreed}));
}

} // namespace

bool knowsBindings()
{
    const bool known = SecurityAuth::shared().knowsBindings;
    if (!known)
        confirm("尚未获取到您的机动车和驾驶证信息，是否重新加载？",
                [] { NotificationCenter::shared().post("kReloadHomeDataAnimate"); });
    return known;
}

void openHomeCars(BaseViewController &from)
{
    if (hasCars())
        openScreen<HomeCarViewController>(from);
    else if (knowsBindings())
        openScreen<AddCarController>(from);
}

void openMyCars(BaseViewController &from)
{
    if (hasCars())
        openScreen<MyCarViewController>(from);
    else if (knowsBindings())
        from.open(make<AddCarController>(openScreen<MyCarViewController>));
}

void openMyDrivers(BaseViewController &from)
{
    if (SecurityAuth::shared().driverFlag)
        openScreen<MyDriverViewController>(from);
    else if (knowsBindings())
        from.open(make<AddDriverController>(openScreen<MyDriverViewController>));
}

void bindCarFor(BaseViewController &from, BusinessStyle style, const QString &title)
{
    if (!knowsBindings())
        return;
    from.open(make<AddCarController>([=](BaseViewController &screen) {
        if (style == BusinessStyle::ViolationHandling)
            openViolationHandling(screen);
        else
            openVehicleBusiness(screen, style, title);
    }));
}

void bindLicence(BaseViewController &from)
{
    if (knowsBindings())
        openScreen<AddDriverController>(from);
}

void changeLicenceContact(BaseViewController &from)
{
    if (!SecurityAuth::shared().driverFlag)
        return bindLicence(from);
    const auto readNotice = [&from,
                             fzjg = SecurityAuth::shared().driverData->fzjg](const MyBindLicenseResult &licence) {
        openNotice(from, BusinessStyle::LicenceContactChange, fzjg, ContactChange::of(licence));
    };
    BindingManager::shared().checkDrvLxfs(
        from.awaited([&from, readNotice] { BindingManager::shared().driverContact(from.awaited(readNotice)); }));
}

void changeVehicleContact(BaseViewController &from, const vehsData &vehicle)
{
    const auto readNotice = [&from, fzjg = vehicle.fzjg](const vehcontactData &contact) {
        openNotice(from, BusinessStyle::VehicleContactChange, fzjg, ContactChange::of(contact));
    };
    BindingManager::shared().carContact(vehicle, from.awaited(readNotice, "验证中..."));
}

void openBindingUnits(BaseViewController &from)
{
    if (knowsBindings())
        openScreen<BindingUnitViewController>(from);
}

void openScoreDetail(BaseViewController &from, const QList<DriveLicenseVioResult> &violations)
{
    from.open(make<ScoreDetailViewController>(violations));
}
