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
#include "features/home/home.h"
#include "ui/CljyXzViewController.h"
#include "ui/Text.h"
#include "ui/Toast.h"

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

/// What something was bound for. Where it can't be loaded the form closes: what it is there for is done.
AfterBinding goOnWith(AfterBinding next)
{
    return [next = std::move(next)](BaseViewController &form) {
        loadSummary(form.awaited([&form, next](const Reply<Nothing> &reply) {
            if (reply.ok())
                next(form);
            else
                form.back();
        }));
    };
}

/// Comes in place of what was asked for, and says why.
void bindCarFirst(BaseViewController &from, AfterBinding next)
{
    from.open(make<AddCarController>(std::move(next)));
    makeToastOnKeyWindow("请先绑定机动车");
}

void openNotice(BaseViewController &from, BusinessStyle style, const QString &fzjg, const ContactChange &change)
{
    const auto agreed = [change](BaseViewController &page) { page.open(make<ChangeLxfsViewController>(change)); };
    from.open(make<CljyXzViewController>(BusinessNotice{.businessStyle = style, .fzjg = fzjg, .agreed = agreed}));
}

} // namespace

void withBindings(BaseViewController &from, const std::function<void()> &next)
{
    if (SecurityAuth::shared().knowsBindings)
        return next();
    // Another change may have made this summary an old one by the time it is here.
    loadSummary(from.awaited([&from, next] { withBindings(from, next); }));
}

void withVehicle(BaseViewController &from, const std::function<void(BaseViewController &)> &next)
{
    withBindings(from, [&from, next] {
        if (hasCars())
            return next(from);
        bindCarFirst(from, goOnWith(next));
    });
}

void withLicence(BaseViewController &from, const std::function<void()> &next)
{
    withBindings(from, [&from, next] {
        if (SecurityAuth::shared().driverFlag)
            return next();
        openScreen<AddDriverController>(from);
        makeToastOnKeyWindow("请先绑定驾驶证");
    });
}

void openHomeCars(BaseViewController &from)
{
    withBindings(from, [&from] {
        if (hasCars())
            openScreen<HomeCarViewController>(from);
        else
            bindCarFirst(from, returnToOpener);
    });
}

void openMyCars(BaseViewController &from)
{
    withVehicle(from, openScreen<MyCarViewController>);
}

void openMyDrivers(BaseViewController &from)
{
    withBindings(from, [&from] {
        if (SecurityAuth::shared().driverFlag)
            openScreen<MyDriverViewController>(from);
        else
            from.open(make<AddDriverController>(goOnWith(openScreen<MyDriverViewController>)));
    });
}

void changeLicenceContact(BaseViewController &from)
{
    withLicence(from, [&from] {
        const auto readNotice = [&from,
                                 fzjg = SecurityAuth::shared().driverData->fzjg](const MyBindLicenseResult &licence) {
            openNotice(from, BusinessStyle::LicenceContactChange, fzjg, ContactChange::of(licence));
        };
        BindingManager::shared().checkDrvLxfs(
            from.awaited([&from, readNotice] { BindingManager::shared().driverContact(from.awaited(readNotice)); }));
    });
}

void changeVehicleContact(BaseViewController &from, const vehsData &vehicle)
{
    const auto readNotice = [&from, fzjg = vehicle.fzjg](const vehcontactData &contact) {
        openNotice(from, BusinessStyle::VehicleContactChange, validOr(contact.fzjg, fzjg), ContactChange::of(contact));
    };
    BindingManager::shared().carContact(vehicle, from.awaited(readNotice, "验证中..."));
}

void openBindingUnits(BaseViewController &from)
{
    withBindings(from, [&from] { openScreen<BindingUnitViewController>(from); });
}

void openScoreDetail(BaseViewController &from, const QList<DriveLicenseVioResult> &violations)
{
    from.open(make<ScoreDetailViewController>(violations));
}
