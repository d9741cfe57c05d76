#include "sandbox/Handler.h"
#include "sandbox/World.h"

namespace sandbox {

// Transport units, and who drives for them: with a licence or with a vehicle.
namespace {

struct Unit
{
    const char *number, *name;
};

constexpr Unit units[] = {
    {"320100000101", "南京长江公共交通有限公司"},
    {"320100000102", "南京中北出租汽车有限公司"},
    {"320100000103", "南京紫金物流有限公司"},
    {"320100000104", "南京钟山旅游客运有限公司"},
    {"320100000105", "江苏省苏南危险品运输有限责任公司南京江北新区分公司"},
};

const QMap<QString, QString> types = {{"B", "公路客运"}, {"C", "公交客运"},   {"D", "出租客运"}, {"E", "旅游客运"},
                                      {"F", "货运"},     {"R", "危险品运输"}, {"Q", "校车"}};

struct Link
{
    const Unit *unit = nullptr;
    QString type;  // of transport
    QString state; // "0" applied for, "1" agreed to, "3" its end refused, "4" about to end; else there is none

    bool canEnd() const { return state == u"1" || state == u"3"; }
    bool canBegin() const { return state.isEmpty() || state == u"2"; }
};

// By a vehicle's plate or a driver's identity number.
struct Links : QMap<QString, Link>
{
    Links()
        : QMap{{"苏A8Q66D", {&units[1], "D", "1"}},
               {"苏AD12345", {&units[2], "F", "1"}},
               {"苏E7W208", {&units[3], "E", "3"}}}
    {
    }
};

QJsonObject withLink(const Call &call, const QString &whose, QJsonObject record)
{
    const Link link = call.state<Links>().value(whose);
    if (!link.unit)
        return record;
    record["dwmc"] = link.unit->name;
    record["qybh"] = link.unit->number;
    record["yylxStr"] = types[link.type];
    record["gkshzt"] = link.state;
    return record;
}

QString recordOf(const drvsData &licence)
{
    return "3201" + licence.dabh;
}

Answer licences(Call &call)
{
    const auto licence = call.state<World>().licenceOf(call.user);
    if (!licence)
        return QJsonArray();
    return QJsonArray{withLink(call, call.user, {{"xh", recordOf(*licence)}, {"dabh", licence->dabh}})};
}

Answer vehicles(Call &call)
{
    QJsonArray list;
    for (const vehsData &vehicle : call.state<World>().vehiclesOf(call.user))
        list += withLink(
            call, vehicle.hphm,
            {{"xh", vehicle.xh}, {"hphm", vehicle.hphm}, {"hpzl", vehicle.hpzl}, {"hpzlStr", vehicle.hpzlStr}});
    return list;
}

Answer search(Call &call)
{
    QJsonArray found;
    for (const Unit &unit : units)
        if (QString(unit.name).contains(call.text("dwmc").trimmed()))
            found += QJsonObject{{"dwmc", unit.name}, {"qybh", unit.number},      {"fzjg", "苏A"},
                                 {"aqlxr", "陈国平"}, {"aqlxdh", "025-84420000"}, {"aqsjhm", "13900139000"}};
    return found;
}

Answer mayApply(Call &call)
{
    const QString plate = call.text("hphm");
    if (call.state<World>().vehicles.value(plate).holder != call.user)
        return refused("非本人机动车，不能申请挂靠");
    return call.state<Links>().value(plate).canBegin() ? Answer() : refused("该机动车已有挂靠单位");
}

Answer apply(const Call &call, const QString &whose)
{
    const auto unit = std::ranges::find(units, call.text("qybh"), &Unit::number);
    Link &link = call.state<Links>()[whose];
    if (unit == std::end(units) || !types.contains(call.text("yylx")))
        return refused("申请信息有误");
    if (!link.canBegin())
        return refused("已有挂靠单位或正在审核的申请");
    link = {unit, call.text("yylx"), "0"};
    return {};
}

Answer applyWithLicence(Call &call)
{
    const auto licence = call.state<World>().licenceOf(call.user);
    if (!licence || licence->dabh != call.text("dabh") || call.text("xh") != call.user)
        return refused("驾驶证信息有误");
    return apply(call, call.user);
}

Answer applyWithVehicle(Call &call)
{
    const Answer may = mayApply(call);
    return may.code == Answer().code ? apply(call, call.text("hphm")) : may;
}

Answer end(const Call &call, const QString &whose)
{
    Link &link = call.state<Links>()[whose];
    if (!link.canEnd())
        return refused("没有可以解除的挂靠关系");
    link.state = "4";
    return {};
}

Answer endForLicence(Call &call)
{
    const auto licence = call.state<World>().licenceOf(call.user);
    return licence && recordOf(*licence) == call.text("xh") ? end(call, call.user) : refused("驾驶证信息有误");
}

Answer endForVehicle(Call &call)
{
    for (const vehsData &vehicle : call.state<World>().vehiclesOf(call.user)) {
        const Unit *unit = call.state<Links>().value(vehicle.hphm).unit;
        if (vehicle.xh == call.text("xh") && unit && unit->number == call.text("qybh"))
            return end(call, vehicle.hphm);
    }
    return refused("机动车信息有误");
}

const Handler handlers[] = {
    {"/userinfo/linkdrvs", licences},         {"/userinfo/linkvehs", vehicles},
    {"/userinfo/link/check", mayApply},       {"/userinfo/linktranspcorps", search},
    {"/userinfo/link/drv", applyWithLicence}, {"/userinfo/link/veh", applyWithVehicle},
    {"/userinfo/unlink/drv", endForLicence},  {"/userinfo/unlink", endForVehicle},
};

} // namespace

} // namespace sandbox
