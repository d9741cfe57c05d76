#include "sandbox/Handler.h"
#include "sandbox/World.h"

// New plates, permits and stickers are applied for.
namespace sandbox {

namespace {

struct Kind
{
    const char *function, *name;
};
constexpr Kind plates[] = {{"1002", "补领号牌"}, {"1012", "换领号牌"}},
               permits[] = {{"1004", "补领行驶证"}, {"1014", "换领行驶证"}}, stickers[] = {{"1005", "补合格标志"}};

struct Insured
{
    QStringList vehicles; // by their numbers
};

const Vehicle *vehicleOf(const Call &call, const QString &number)
{
    for (const Vehicle &vehicle : call.state<World>().vehicles)
        if (vehicle.record.xh == number && vehicle.holder == call.user)
            return &vehicle;
    return nullptr;
}

/// Null also where the way and the place don't go together.
QString placeOf(const Call &call, bool isPosted, const QString &address, const QString &station)
{
    return isPosted == station.isEmpty() ? call.state<World>().destination(call.user, address, station) : QString();
}

bool isTemporaryPlateInOrder(const Call &call)
{
    const QString address = call.text("sxh1"), station = call.text("wddm1");
    if (call.text("sflp") != u"1")
        return address.isEmpty() && station.isEmpty();
    return !placeOf(call, call.text("lpsfyj") == u"1", address, station).isEmpty();
}

template<size_t count>
Answer apply(Call &call, const Kind (&kinds)[count])
{
    if (!call.hasSmsCode())
        return wrongCode();
    const auto kind = std::ranges::find(kinds, json::text(call.ticket["gnid"]), &Kind::function);
    const Vehicle *vehicle = vehicleOf(call, call.text("jdcxh"));
    const bool isPosted = call.text("sfyj") == u"1";
    const QString place = placeOf(call, isPosted, call.text("sxh"), call.text("wddm"));
    if (kind == std::end(kinds) || !vehicle || call.text("ywyy").isEmpty() || call.text("sqyy").isEmpty())
        return refused("申请信息有误");
    if (place.isEmpty() || !isTemporaryPlateInOrder(call))
        return refused("取件方式有误");
    QStringList functions;
    for (const Kind &same : kinds)
        functions << same.function;
    if (call.state<World>().isUnderWay(functions, vehicle->record.hphm))
        return refused("该机动车有同类业务正在办理");
    return QJsonValue(call.state<World>().file({.user = call.user,
                                                .office = call.office(),
                                                .function = kind->function,
                                                .name = kind->name,
                                                .plate = vehicle->record.hphm,
                                                .isPosted = isPosted,
                                                .place = place}));
}

Answer applyForPlates(Call &call)
{
    return apply(call, plates);
}

Answer applyForPermit(Call &call)
{
    return apply(call, permits);
}

Answer applyForSticker(Call &call)
{
    const bool isInsured = call.state<Insured>().vehicles.contains(call.text("jdcxh"));
    return isInsured ? apply(call, stickers) : refused("请先提交保险资料");
}

Answer saveInsurance(Call &call)
{
    const bool hasPhoto = call.files.size() == 1 && !call.files[0].bytes.isEmpty();
    if (!vehicleOf(call, call.text("xh")) || !hasPhoto || call.text("zzrq") <= day(0))
        return refused("保险资料有误");
    call.state<Insured>().vehicles.append(call.text("xh"));
    return {};
}

const Handler handlers[] = {
    {"/vehBhl/numberPlate/saveflows", applyForPlates},
    {"/vehBhl/travelCard/saveflows", applyForPermit},
    {"/vehBhl/cert/saveflows", applyForSticker},
    {"/vehBhl/cert/saveinsure", saveInsurance},
};

} // namespace

} // namespace sandbox
