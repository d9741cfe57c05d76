#include "features/vehicle_business/BhCarManager.h"

#include "ui/Business.h"
#include "ui/Dates.h"
#include "ui/Text.h"

namespace {

/// Names a vehicle, or a booking.
struct SerialNumber
{
    QString xh, fzjg = {};
};
BOOST_DESCRIBE_STRUCT(SerialNumber, (), (xh, fzjg))

struct VehNsyyResvStationsParam
{
    QString rllx, qdlx, clsx, hpzl, hphm, yxqz;
};
BOOST_DESCRIBE_STRUCT(VehNsyyResvStationsParam, (), (rllx, qdlx, clsx, hpzl, hphm, yxqz))

/// All of it books; the other requests name what they are about.
struct VehNsyySaveReservationInfoParam
{
    QString hpzl, hphm, jczbh, yyrq, yysd;
};
BOOST_DESCRIBE_STRUCT(VehNsyySaveReservationInfoParam, (), (hpzl, hphm, jczbh, yyrq, yysd))

// clang-format off
struct NumberPlateCheckStatusService : Service<"/vehBhl/numberPlate/checkStatus", QJsonObject> {};
struct TravelCardCheckStatusService : Service<"/vehBhl/travelCard/checkStatus", QJsonObject> {};
struct CertCheckStatusService : Service<"/vehBhl/cert/checkStatus", QJsonObject> {};
struct CertGetinsurepicServer : Service<"/vehBhl/cert/getinsurepic", Picture> {};

struct VehNsyyCheckBusinessService : Service<"/vehNsyy/selNsyyArea", VehNsyyCheckBusinessData> {};
struct VehNsyyCheckStatusServive : Service<"/vehNsyy/checkStatus", QList<VehNsyyCheckStatusResultData>> {};
struct VehNsyyMainBusService : Service<"/vehNsyy/mainBus", VehNsyyMainBusResultData> {};
struct VehNsyyResvStationsService : Service<"/vehNsyy/resvStations", QList<CarCheckoutStation>> {};
struct VehNsyyResvDurationService : Service<"/vehNsyy/resvDuration", QList<CarCheckoutAppointmenDatetModel>> {};
struct VehNsyyStationAvalTimeService : Service<"/vehNsyy/stationAvalTime", QList<CarCheckoutTimeInterval>> {};
struct VehNsyySaveReservationInfoService : Submission<"/vehNsyy/saveReservationInfo", "检验预约", inspectionBookings> {};
struct VehNsyyListResvInfoService : Service<"/vehNsyy/listResvInfo", QList<CarCheckoutAppointmentModel>> {};
struct VehNsyyCancelReservationService : Contested<Submission<"/vehNsyy/cancelReservation", "取消检验预约", inspectionBookings>> {};
struct VehNsyyQrcodeResvServer : Service<"/vehNsyy/qrCodeResv", Picture> {};
// clang-format on

Ticket ticketFor(const QString &fzjg)
{
    return {.businessType = "1", .businessTypeFzjg = fzjg};
}

Ticket ticketFor(const QString &fzjg, BusinessStyle style, const QString &captcha = {})
{
    Ticket ticket = ticketFor(fzjg);
    ticket.gnid = businessOf(style).gnid;
    ticket.captcha = captcha;
    return ticket;
}

} // namespace

void BhCarManager::checkReplacement(BusinessStyle style, const vehsData &car, Answer<QJsonObject> result)
{
    const SerialNumber param{car.xh, car.fzjg};
    const Ticket ticket = ticketFor(car.fzjg, style);
    if (style == BusinessStyle::PlateReplacement)
        request<NumberPlateCheckStatusService>(param, ticket, std::move(result));
    else if (style == BusinessStyle::PermitReplacement)
        request<TravelCardCheckStatusService>(param, ticket, std::move(result));
    else
        request<CertCheckStatusService>(param, ticket, std::move(result));
}

void BhCarManager::getInsuranceImg(const QString &xh, Answer<Picture> result)
{
    request<CertGetinsurepicServer>(SerialNumber{xh}, std::move(result));
}

void BhCarManager::carCheckBusinessStatus(const vehsData &car, Answer<VehNsyyCheckBusinessData> result)
{
    request<VehNsyyCheckBusinessService>(SerialNumber{car.xh}, ticketFor(car.fzjg), std::move(result));
}

void BhCarManager::checkInspection(const vehsData &car, const QString &fzjg,
                                   Answer<VehNsyyCheckStatusResultData> result)
{
    const auto takeFirst = [result](const Reply<QList<VehNsyyCheckStatusResultData>> &reply) {
        if (reply.ok() && reply.data.isEmpty())
            return result(BaseServer::fixedReply<VehNsyyCheckStatusResultData>(ResultCodeList::UnknownData));
        auto first = BaseServer::replyTo<VehNsyyCheckStatusResultData>(reply);
        first.data = reply.data.value(0);
        result(first);
    };
    request<VehNsyyCheckStatusServive>(SerialNumber{car.xh}, ticketFor(fzjg, BusinessStyle::InspectionBooking),
                                       takeFirst);
}

void BhCarManager::carCheckoutType(const QString &fzjg, Answer<VehNsyyMainBusResultData> result)
{
    request<VehNsyyMainBusService>(BaseParam{}, ticketFor(fzjg), std::move(result));
}

void BhCarManager::carCheckoutStation(const CarCheckoutSubmitModel &booking, const Answer<QList<PlaceChoice>> &result)
{
    const auto choicesOf = [](const QList<CarCheckoutStation> &stations) {
        QList<PlaceChoice> choices;
        for (const CarCheckoutStation &station : stations)
            choices.append({.code = station.jczbh, .places = {station.place()}});
        return choices;
    };
    const vehsData &car = booking.car;
    request<VehNsyyResvStationsService>(
        VehNsyyResvStationsParam{booking.rllx, booking.qdlx, booking.clsx, car.hpzl, car.hphm, car.yxqz},
        ticketFor(booking.fzjg), converted<QList<CarCheckoutStation>>(result, choicesOf));
}

void BhCarManager::carCheckoutDate(const CarCheckoutSubmitModel &booking,
                                   Answer<QList<CarCheckoutAppointmenDatetModel>> result)
{
    request<VehNsyyResvDurationService>(VehNsyySaveReservationInfoParam{.jczbh = booking.station.code},
                                        ticketFor(booking.fzjg), std::move(result));
}

void BhCarManager::carCheckoutTimeInterval(const CarCheckoutSubmitModel &booking,
                                           Answer<QList<CarCheckoutTimeInterval>> result)
{
    const VehNsyySaveReservationInfoParam param{.jczbh = booking.station.code, .yyrq = dateToDefaultStr(booking.day)};
    request<VehNsyyStationAvalTimeService>(param, ticketFor(booking.fzjg), std::move(result));
}

void BhCarManager::carCheckoutSubmit(const CarCheckoutSubmitModel &booking, const QString &captcha,
                                     Answer<Nothing> result)
{
    const VehNsyySaveReservationInfoParam param{.hpzl = booking.car.hpzl,
                                                .hphm = booking.car.hphm,
                                                .jczbh = booking.station.code,
                                                .yyrq = dateToDefaultStr(booking.day),
                                                .yysd = booking.timeInterval.sdxh};
    request<VehNsyySaveReservationInfoService>(
        param, ticketFor(booking.fzjg, BusinessStyle::InspectionBooking, captcha), std::move(result));
}

void BhCarManager::carCheckoutResult(const vehsData &car, const QString &fzjg,
                                     Answer<QList<CarCheckoutAppointmentModel>> result)
{
    const VehNsyySaveReservationInfoParam param{.hpzl = validOr(car.hpzl, {}), .hphm = validOr(car.hphm, {})};
    request<VehNsyyListResvInfoService>(param, ticketFor(fzjg, BusinessStyle::InspectionBooking), std::move(result));
}

void BhCarManager::getQRCarNum(const CarCheckoutAppointmentModel &booking, Answer<Picture> result)
{
    Ticket ticket = ticketFor(booking.FZJG);
    ticket.page = ticket.size = "0";
    request<VehNsyyQrcodeResvServer>(SerialNumber{booking.XH}, ticket, std::move(result));
}

void BhCarManager::carCheckoutCancel(const QString &xh, const QString &captcha, const QString &fzjg,
                                     Answer<Nothing> result)
{
    request<VehNsyyCancelReservationService>(
        SerialNumber{xh}, ticketFor(fzjg, BusinessStyle::InspectionBooking, captcha), std::move(result));
}
