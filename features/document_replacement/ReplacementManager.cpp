#include "features/document_replacement/ReplacementManager.h"

#include "features/progress/progress.h"

namespace {

struct SaveflowsParam
{
    QString fzjg, jdcxh, ywlx, ywyy, sqyy;
    QString sfyj, sxh, wddm; // posted or not, the number of the address, the code of the station
};
BOOST_DESCRIBE_STRUCT(SaveflowsParam, (), (fzjg, jdcxh, ywlx, ywyy, sqyy, sfyj, sxh, wddm))

struct NumberPlateSaveflowsParam : SaveflowsParam
{
    QString sflp; // a temporary plate is wanted, and again:
    QString lpsfyj, sxh1, wddm1;
};
BOOST_DESCRIBE_STRUCT(NumberPlateSaveflowsParam, (SaveflowsParam), (sflp, lpsfyj, sxh1, wddm1))

// clang-format off
struct NumberPlateSaveflowsService : Submission<"/vehBhl/numberPlate/saveflows", "补换号牌", applications, QString> {};
struct TravelCardSaveflowsService  : Submission<"/vehBhl/travelCard/saveflows", "补换行驶证", applications, QString> {};
struct CertSaveflowsService        : Submission<"/vehBhl/cert/saveflows", "补合格标志", applications, QString> {};
struct CertSaveinsureServer        : Service<"/vehBhl/cert/saveinsure", QString> {};
// clang-format on

/// A document is posted to an address or waits at a station. The other of the two fields says `none`.
struct Way
{
    QString isPosted, address, station;
};

Way wayOf(const Delivery &delivery, const QString &none)
{
    return delivery.isPosted ? Way{"1", delivery.address.sxh, none} : Way{"0", none, delivery.station.code};
}

SaveflowsParam paramOf(const BhphSubmitModel &application, const QString &none = {})
{
    const Way way = wayOf(application.delivery, none);
    return {.fzjg = application.business.veh.fzjg,
            .jdcxh = application.car.xh,
            .ywlx = application.business.ywlx,
            .ywyy = application.ywyy.ywyyKey,
            .sqyy = application.sqyy.ywyyKey,
            .sfyj = way.isPosted,
            .sxh = way.address,
            .wddm = way.station};
}

/// For plates the server wants every field, if need be empty.
NumberPlateSaveflowsParam plateParamOf(const BhphSubmitModel &application)
{
    const auto &temporary = application.temporaryPlate;
    const Way way = temporary ? wayOf(*temporary, "") : Way{"0", "", ""};
    return {paramOf(application, ""), temporary ? "1" : "0", way.isPosted, way.address, way.station};
}

} // namespace

void ReplacementManager::submit(const BhphSubmitModel &application, const QString &phoneCode, Answer<QString> result)
{
    const Ticket ticket{
        .yzm = phoneCode, .gnid = application.kind.gnid, .businessType = "1", .businessTypeFzjg = application.car.fzjg};
    switch (application.kind.style) {
    case BusinessStyle::PlateReplacement:
        return request<NumberPlateSaveflowsService>(plateParamOf(application), ticket, std::move(result));
    case BusinessStyle::PermitReplacement:
        return request<TravelCardSaveflowsService>(paramOf(application), ticket, std::move(result));
    default:
        return request<CertSaveflowsService>(paramOf(application), ticket, std::move(result));
    }
}

void ReplacementManager::saveInsurance(const InsuranceModel &insurance, const QByteArray &photo, const QString &fzjg,
                                       Answer<QString> result)
{
    request<CertSaveinsureServer>(insurance,
                                  Ticket{.businessType = "1", .businessTypeFzjg = fzjg, .files = {{.bytes = photo}}},
                                  std::move(result));
}
