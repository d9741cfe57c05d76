#include "sandbox/Inspections.h"

#include "sandbox/Drawings.h"
#include "sandbox/Handler.h"
#include "sandbox/Sessions.h"

// Inspections are booked and cancelled.
namespace sandbox {

namespace {

constexpr int daysAhead = 35;

const Vehicle *vehicleWith(const Call &call, const std::function<bool(const vehsData &)> &isIt)
{
    for (const Vehicle &vehicle : call.state<World>().vehicles)
        if (vehicle.holder == call.user && isIt(vehicle.record))
            return &vehicle;
    return nullptr;
}

const Vehicle *vehicleByNumber(const Call &call)
{
    return vehicleWith(call, [xh = call.text("xh")](const vehsData &vehicle) { return vehicle.xh == xh; });
}

const Vehicle *vehicleByPlate(const Call &call)
{
    return vehicleWith(call, [&](const vehsData &vehicle) {
        return vehicle.hphm == call.text("hphm") && vehicle.hpzl == call.text("hpzl");
    });
}

Answer areas(Call &call)
{
    const Vehicle *vehicle = vehicleByNumber(call);
    if (!vehicle)
        return refused("未查询到该机动车");
    if (!vehicle->record.fzjg.startsWith(u"苏"))
        return QJsonObject{{"distSupport", false}};
    return QJsonObject{{"distSupport", true},
                       {"fzjglist", QJsonObject{{"苏A", "南京市"}, {"苏B", "无锡市"}, {"苏E", "苏州市"}}}};
}

// Three months before it is due, and once.
Answer mayBook(Call &call)
{
    const Vehicle *vehicle = vehicleByNumber(call);
    if (!vehicle)
        return refused("未查询到该机动车");
    QString objection;
    if (vehicle->record.serviceMessage.isEmpty())
        objection = "检验有效期截止日期前三个月内方可预约检验";
    else if (call.state<Inspections>().bookingOf(vehicle->record.hphm))
        objection = "该机动车已预约检验，请到预约结果中查看";
    return QJsonValue(QJsonArray{QJsonObject{
        {"xh", vehicle->record.xh}, {"isValidated", objection.isEmpty() ? "1" : "0"}, {"vehStatus", objection}}});
}

QJsonArray codes(const QStringList &names, const QString &prefix)
{
    QJsonArray list;
    for (const QString &name : names)
        list += QJsonObject{{"xh", prefix + QString::number(list.size() + 1)}, {"dmz", name}};
    return list;
}

Answer codeLists(Call &)
{
    QJsonArray types = codes({"小型、微型载客汽车", "大型、中型载客汽车", "载货汽车", "摩托车"}, "K");
    const QStringList drives[] = {{"前驱", "后驱", "全时四驱", "适时四驱"}, {"后驱"}, {"后驱", "双后轴驱动"}, {"后驱"}};
    const QStringList attributes[] = {{"非营运", "营运"}, {"营运", "校车"}, {"普通货车", "危险品运输车"}, {"非营运"}};
    for (int number = 0; number < types.size(); ++number) {
        QJsonObject type = types[number].toObject();
        type["qdlx"] = codes(drives[number], "Q");
        type["clsx"] = codes(attributes[number], "S");
        types[number] = type;
    }
    return QJsonObject{{"cllx", types}, {"rylx", codes({"汽油", "柴油", "天然气", "电", "混合动力"}, "R")}};
}

Answer stations(Call &call)
{
    for (const char *field : {"rllx", "qdlx", "clsx", "hphm", "hpzl"})
        if (call.text(field).isEmpty())
            return refused("车辆信息不完整");
    QJsonArray found;
    for (const InspectionStation &station : call.state<Inspections>().stations)
        if (station.office == call.office())
            found += QJsonObject{{"jczbh", station.number},
                                 {"jczmc", station.name},
                                 {"dwdz", station.address},
                                 {"rclxrlxdh", station.phones},
                                 {"gps", station.position}};
    return QJsonValue(found);
}

Answer days(Call &call)
{
    if (!call.state<Inspections>().station(call.text("jczbh")))
        return refused("未查询到该检测站");
    QJsonArray open;
    for (int ahead = 1; ahead <= daysAhead; ++ahead)
        if (Inspections::isOpen(day(ahead)))
            open += QJsonObject{{"revTime", day(ahead)}, {"cancelTag", "1"}};
    return QJsonValue(open);
}

QString clock(int hour)
{
    return serial(hour, 2) + ":00";
}

Answer hours(Call &call)
{
    QJsonArray all;
    for (int hour = Inspections::firstHour; hour <= Inspections::lastHour; ++hour)
        all += QJsonObject{{"sdxh", QString::number(hour)},
                           {"ksjcsj", clock(hour)},
                           {"jsjcsj", clock(hour + 1)},
                           {"status", call.state<Inspections>().load(call.text("jczbh"), call.text("yyrq"), hour)}};
    return QJsonValue(all);
}

Answer book(Call &call)
{
    if (!call.state<Captchas>().isShown(call.visitor, call.ticket))
        return wrongCode();
    auto &inspections = call.state<Inspections>();
    const Vehicle *vehicle = vehicleByPlate(call);
    const InspectionStation *station = inspections.station(call.text("jczbh"));
    const QString when = call.text("yyrq");
    const int hour = call.text("yysd").toInt();
    const bool isOffered = when > day(0) && when <= day(daysAhead) && Inspections::isOpen(when) &&
                           hour >= Inspections::firstHour && hour <= Inspections::lastHour;
    if (!vehicle || !station || station->office != call.office() || !isOffered)
        return refused("预约信息有误");
    if (inspections.bookingOf(vehicle->record.hphm))
        return refused("该机动车已预约检验");
    if (inspections.load(station->number, when, hour) == 4)
        return refused("该时间段预约已满，请选择其他时间段");
    inspections.book({vehicle->record.hphm, station->number, when, hour});
    return {};
}

Answer bookings(Call &call)
{
    struct Mark
    {
        const char *booking, *inspection;
    };
    static constexpr Mark marks[] = {{"1", "0"}, {"-1", "0"}, {"1", "1"}, {"1", "3"}}; // by state
    QJsonArray found;
    if (!vehicleByPlate(call))
        return QJsonValue(found);
    const auto &inspections = call.state<Inspections>();
    for (const InspectionBooking &booking : inspections.bookings) {
        if (booking.plate != call.text("hphm"))
            continue;
        const InspectionStation &station = *inspections.station(booking.station);
        found += QJsonObject{{"XH", booking.number},
                             {"GXSJ1", booking.madeAt},
                             {"HPHM", booking.plate},
                             {"YYRQ", booking.day},
                             {"YYSDSM", clock(booking.hour) + "-" + clock(booking.hour + 1)},
                             {"JCZMC", station.name},
                             {"DWDZ", station.address},
                             {"RCLXRLXDH", station.phones},
                             {"GPS", station.position},
                             {"YYM", booking.number.right(6)},
                             {"FZJG", station.office},
                             {"ZT", marks[booking.state].booking},
                             {"JYBJ", marks[booking.state].inspection}};
    }
    return QJsonValue(found);
}

// Each office knows its own.
InspectionBooking *bookingByNumber(const Call &call)
{
    auto &inspections = call.state<Inspections>();
    auto &all = inspections.bookings;
    const auto found = std::ranges::find(all, call.text("xh"), &InspectionBooking::number);
    const bool isOwn = found != all.end() && call.state<World>().vehicles[found->plate].holder == call.user;
    const bool isHere = isOwn && inspections.station(found->station)->office == call.office();
    return isHere && found->state == InspectionBooking::Booked ? &*found : nullptr;
}

Answer cancel(Call &call)
{
    if (!call.state<Captchas>().isShown(call.visitor, call.ticket))
        return wrongCode();
    InspectionBooking *booking = bookingByNumber(call);
    if (!booking)
        return refused("未查询到该预约");
    booking->state = InspectionBooking::Cancelled;
    return {};
}

Answer code(Call &call)
{
    const InspectionBooking *booking = bookingByNumber(call);
    if (!booking)
        return refused("未查询到该预约");
    return Answer::picture(png(codePicture("NSYY:" + booking->number, 400)));
}

const Handler handlers[] = {
    {"/vehNsyy/selNsyyArea", areas},        {"/vehNsyy/checkStatus", mayBook},   {"/vehNsyy/mainBus", codeLists},
    {"/vehNsyy/resvStations", stations},    {"/vehNsyy/resvDuration", days},     {"/vehNsyy/stationAvalTime", hours},
    {"/vehNsyy/saveReservationInfo", book}, {"/vehNsyy/listResvInfo", bookings}, {"/vehNsyy/cancelReservation", cancel},
    {"/vehNsyy/qrCodeResv", code},
};

} // namespace

} // namespace sandbox
