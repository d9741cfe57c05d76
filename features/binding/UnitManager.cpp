#include "features/binding/UnitManager.h"

namespace {

constexpr ShownAt licences{"“绑定单位申请”", notify<"reloadbingunitdriver">};
constexpr ShownAt vehicles{"“绑定单位申请”", notify<"reloadbingunitcar">};
// clang-format off
struct MyDriveService         : Service<"/userinfo/linkdrvs", QList<Affiliation>> {};
struct MyCarService           : Service<"/userinfo/linkvehs", QList<Affiliation>> {};
struct checkCarBidUnitService : Service<"/userinfo/link/check"> {};
struct SearUnitService        : Service<"/userinfo/linktranspcorps", QList<SearUnitEntity>> {};
struct bidDriveUnitServer     : Submission<"/userinfo/link/drv", "驾驶证绑定单位", licences> {};
struct bidCarUnitServer       : Submission<"/userinfo/link/veh", "机动车绑定单位", vehicles> {};
struct unBidDriveUnitServer   : Contested<Submission<"/userinfo/unlink/drv", "驾驶证解绑单位", licences>> {};
struct unBidCarUnitService    : Contested<Submission<"/userinfo/unlink", "机动车解绑单位", vehicles>> {};
// clang-format on

struct checkCarBidUnitParam
{
    QString hpzl, hphm;
};
BOOST_DESCRIBE_STRUCT(checkCarBidUnitParam, (), (hpzl, hphm))

struct SearUnitParam
{
    QString dwmc;
};
BOOST_DESCRIBE_STRUCT(SearUnitParam, (), (dwmc))

struct unBidDriveUnitParam
{
    QString dabh, xh;
};
BOOST_DESCRIBE_STRUCT(unBidDriveUnitParam, (), (dabh, xh))

struct unBidCarParam
{
    QString xh, qybh;
};
BOOST_DESCRIBE_STRUCT(unBidCarParam, (), (xh, qybh))

Ticket everything()
{
    return {.page = "0", .size = "0"};
}

} // namespace

const UnitReview &UnitReview::of(const Affiliation &affiliation)
{
    static const UnitReview none{.code = {}, .text = "--"};
    static const UnitReview states[] = {
        {.code = appliedFor, .text = "申请挂靠中", .isPending = true},
        {.code = "1", .text = "挂靠审核通过", .isAffiliated = true},
        {.code = "2", .text = "挂靠审核不通过"},
        {.code = "3", .text = "解除挂靠审核不通过", .isAffiliated = true},
        {.code = endAskedFor, .text = "解除挂靠中", .isAffiliated = true, .isPending = true},
    };
    const auto found = std::ranges::find(states, affiliation.gkshzt, &UnitReview::code);
    return found == std::end(states) ? none : *found;
}

void UnitManager::licences(Answer<QList<Affiliation>> result)
{
    request<MyDriveService>(Ticket{.page = "1", .size = "20"}, std::move(result));
}

void UnitManager::vehicles(Answer<QList<Affiliation>> result)
{
    request<MyCarService>(everything(), std::move(result));
}

void UnitManager::checkOutCarbindUnit(const Affiliation &vehicle, Answer<Nothing> result)
{
    request<checkCarBidUnitService>(checkCarBidUnitParam{.hpzl = vehicle.hpzl, .hphm = vehicle.hphm}, everything(),
                                    std::move(result));
}

void UnitManager::unitsNamed(const QString &dwmc, Answer<QList<SearUnitEntity>> result)
{
    request<SearUnitService>(SearUnitParam{dwmc}, everything(), std::move(result));
}

void UnitManager::bindDriverUnit(const bidDriveUnitParam &application, Answer<Nothing> result)
{
    request<bidDriveUnitServer>(application, std::move(result));
}

void UnitManager::bindCar(const BindjiCarParam &application, Answer<Nothing> result)
{
    request<bidCarUnitServer>(application, std::move(result));
}

void UnitManager::end(const Affiliation &affiliation, Answer<Nothing> result)
{
    if (affiliation.isVehicle())
        request<unBidCarUnitService>(unBidCarParam{.xh = affiliation.xh, .qybh = affiliation.qybh}, std::move(result));
    else
        request<unBidDriveUnitServer>(unBidDriveUnitParam{.dabh = affiliation.dabh, .xh = affiliation.xh},
                                      std::move(result));
}
