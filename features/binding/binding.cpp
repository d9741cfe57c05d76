#include "features/binding/binding.h"

#include "core/BaseManager.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"
#include "ui/CljyXzViewController.h"
#include "ui/Toast.h"

namespace {

struct CheckDrvLXFSService : Service<"/userinfo/checkbefore/drv">
{
};
struct BoundLicenseService : Service<"/userinfo/drvdetail">
{
};

bool hasCars()
{
    return !SecurityAuth::shared().currentCarArray.isEmpty();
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

void openHomeCars(BaseViewController &)
{
    if (hasCars() || knowsBindings())
        notBuiltYet(hasCars() ? "HomeCarViewController" : "AddCarController");
}

void openMyCars(BaseViewController &)
{
    if (hasCars() || knowsBindings())
        notBuiltYet(hasCars() ? "MyCarViewController" : "AddCarController");
}

void openMyDrivers(BaseViewController &)
{
    if (SecurityAuth::shared().driverFlag || knowsBindings())
        notBuiltYet(SecurityAuth::shared().driverFlag ? "MyDriverViewController" : "AddDriverController");
}

void bindCarFor(BaseViewController &, BusinessStyle /*style*/, const QString & /*title*/)
{
    if (knowsBindings())
        notBuiltYet("AddCarController");
}

void bindLicence(BaseViewController &)
{
    if (knowsBindings())
        notBuiltYet("AddDriverController");
}

void changeLicenceContact(BaseViewController &from)
{
    if (!SecurityAuth::shared().driverFlag)
        return bindLicence(from);
    const auto readNotice = [&from] {
        from.open(make<CljyXzViewController>(
            BusinessNotice{.businessStyle = BusinessStyle::LicenceContactChange,
                           .fzjg = SecurityAuth::shared().driverData->fzjg,
                           .agreed = [](auto &) { notBuiltYet("ChangeLxfsViewController"); }}));
    };
    // Whoever may change the details needs those that the licence has now.
    request<CheckDrvLXFSService>(BaseParam{.gnid = "2011"}, from.awaited([&from, readNotice] {
        request<BoundLicenseService>(BaseParam{}, Ticket{.userType = "1"}, from.awaited(readNotice));
    }));
}

void changeVehicleContact(BaseViewController &, const vehsData & /*vehicle*/)
{
    notBuiltYet("ChangeLxfsViewController");
}

void openBindingUnits(BaseViewController &)
{
    notBuiltYet("BindingUnitViewController");
}

void openScoreDetail(BaseViewController &, const QList<DriveLicenseVioResult> &)
{
    notBuiltYet("ScoreDetailViewController");
}
