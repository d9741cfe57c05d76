#include "features/violations/violations.h"

#include "features/binding/binding.h"
#include "features/regions/PlaceChooser.h"
#include "features/violations/CarDetailController.h"
#include "features/violations/CarsViewController.h"
#include "features/violations/DecisionbookViewController.h"
#include "features/violations/DriverIllegalsManager.h"
#include "features/violations/DWIllegalCarViewController.h"
#include "features/violations/IllegalManager.h"

void findLicenceViolations(Answer<QList<DriveLicenseVioResult>> result)
{
    constexpr int all = 10000;
    DriverIllegalsManager::shared().driverIllegal(0, all, std::move(result));
}

void openViolationHandling(BaseViewController &from)
{
    withVehicle(from, [](BaseViewController &screen) { screen.open(make<DWIllegalCarViewController>()); });
}

void openMyViolations(BaseViewController &from)
{
    withBindings(from, [&from] {
        const auto &cars = SecurityAuth::shared().currentCarArray;
        if (cars.isEmpty())
            openHomeCars(from);
        else if (cars.size() == 1)
            from.open(make<CarDetailController>(*cars.first()));
        else
            from.open(make<CarsViewController>());
    });
}

void openDecision(BaseViewController &from, const QString &ddh, const QString &jdsbh)
{
    from.open(make<DecisionbookViewController>(ddh, jdsbh));
}

struct OutletKind
{
    QString title;
    SiteKind pins;
    QString type; // as the platform numbers them
};
static const QMap<Outlets, OutletKind> outletKinds = {
    {Outlets::Handling, {"违法处理网点", SiteKind::Handling, "0401"}},
    {Outlets::Bank, {"银行网点", SiteKind::Bank, "0406"}},
};

void openOutlets(BaseViewController &from, Outlets kind, const QString &fzjg)
{
    const OutletKind &outlets = outletKinds.find(kind).value();
    const auto find = [type = outlets.type, fzjg](const auto &, const Answer<QList<PlaceChoice>> &answer) {
        IllegalManager::shared().getBankOutletsByTypeID(type, fzjg, placesFor(answer));
    };
    choosePlace(from, {.title = outlets.title,
                       .kind = outlets.pins,
                       .nothing = "暂无网点数据",
                       .mapTitle = outlets.title,
                       .find = find});
}

void completeHandling(const QString &code, const QString &bdfzjg, const QString &cashierxh,
                      Answer<IllegalOrderData> result)
{
    IllegalManager::shared().generateIllegalsOrderVerifyCode(code, bdfzjg, cashierxh, std::move(result));
}

void sendHandlingCode(const QString &bdfzjg, Answer<Nothing> result)
{
    IllegalManager::shared().getPhoneCode(bdfzjg, std::move(result));
}
