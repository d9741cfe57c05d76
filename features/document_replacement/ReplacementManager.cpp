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

SaveflowsParam paramOf(const BhphSubmitModel &application)
{
    const Delivery &way = application.delivery;
    return {.fzjg = application.business.veh.fzjg,
            .jdcxh = application.car.xh,
            .ywlx = application.business.ywlx,
            .ywyy = application.ywyy.ywyyKey,
            .sqyy = application.sqyy.ywyyKey,
            .sfyj = way.isPosted ? "1" : "0",
            .sxh = way.isPosted ? way.address.sxh : QString(),
            .wddm = way.isPosted ? QString() : way.station.code};
}

/// For plates every field is sent, if need be empty.
NumberPlateSaveflowsParam plateParamOf(const BhphSubmitModel &application)
{
    NumberPlateSaveflowsParam param{paramOf(application), "0", "0", "", ""};
    if (application.delivery.isPosted)
        param.wddm = "";
    else
        param.sxh = "";
    if (const auto &way = application.temporaryPlate) {
        param.sflp = "1";
        param.lpsfyj = way->isPosted ? "1" : "0";
        (way->isPosted ? param.sxh1 : param.wddm1) = way->isPosted ? way->address.sxh : way->station.code;
    }
    return param;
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
