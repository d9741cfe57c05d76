#include "features/binding/binding.h"

#include "core/BaseManager.h"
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

void openHomeCars(BaseViewController &)
{
    notBuiltYet(hasCars() ? "HomeCarViewController" : "AddCarController");
}

void openMyCars(BaseViewController &)
{
    notBuiltYet(hasCars() ? "MyCarViewController" : "AddCarController");
}

void openMyDrivers(BaseViewController &)
{
    notBuiltYet(SecurityAuth::shared().driverFlag ? "MyDriverViewController" : "AddDriverController");
}

void bindCarFor(BaseViewController &, int /*businessStyle*/, const QString & /*title*/)
{
    notBuiltYet("AddCarController");
}

void bindLicence(BaseViewController &)
{
    notBuiltYet("AddDriverController");
}

void changeLicenceContact(BaseViewController &from)
{
    if (!SecurityAuth::shared().driverFlag)
        return bindLicence(from);
    constexpr int contactChange = 18;
    const auto readNotice = [&from] {
        from.open(make<CljyXzViewController>(BusinessNotice{
            .businessStyle = contactChange, .fzjg = SecurityAuth::shared().driverData->fzjg, .agreed = [](auto &) {
                notBuiltYet("ChangeLxfsViewController");
            }}));
    };
    // Whoever may change the details needs those that the licence has now.
    request<CheckDrvLXFSService>(BaseParam{.gnid = "2011"}, from.awaited([&from, readNotice] {
        request<BoundLicenseService>(BaseParam{}, Ticket{.userType = "1"}, from.awaited(readNotice));
    }));
}

void openBindingUnits(BaseViewController &)
{
    notBuiltYet("BindingUnitViewController");
}

void openScoreDetail(BaseViewController &, const QList<DriveLicenseVioResult> &)
{
    notBuiltYet("ScoreDetailViewController");
}
