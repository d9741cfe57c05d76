#include "sandbox/Handler.h"
#include "sandbox/World.h"

// Whether a vehicle may have its plates, permit or sticker replaced, and on what terms.
namespace sandbox {

namespace {

struct Reason
{
    const char *key, *name;
};
constexpr Reason reasons[] = {{"1", "丢失"}, {"2", "灭失"}, {"3", "损毁"}, {"4", "内容变更"}};

QJsonArray reasonsFor(const char *replace, const char *exchange)
{
    QJsonArray kinds{QJsonObject{{"ywyyKey", "A"}, {"ywyyValue", replace}, {"sqyykey", "12"}}};
    if (exchange)
        kinds += QJsonObject{{"ywyyKey", "B"}, {"ywyyValue", exchange}, {"sqyykey", "34"}};
    return kinds;
}

/// The terms, unless the same is under way for that vehicle.
Answer allow(Call &call, const QStringList &functions, QJsonObject terms)
{
    const World &world = call.state<World>();
    const auto isIt = [xh = call.text("xh")](const Vehicle &vehicle) { return vehicle.record.xh == xh; };
    const auto vehicle = std::ranges::find_if(world.vehicles, isIt);
    if (vehicle == world.vehicles.end() || vehicle->holder != call.user)
        return refused("未查询到该机动车");
    if (world.isUnderWay(functions, vehicle->record.hphm))
        return refused("该机动车有同类业务正在办理");
    terms["veh"] = QJsonObject{{"xh", vehicle->record.xh}, {"fzjg", vehicle->record.fzjg}};
    QJsonArray all;
    for (const Reason &reason : reasons)
        all += QJsonObject{{"ywyyKey", reason.key}, {"ywyyValue", reason.name}};
    terms["appsqyy"] = all;
    return terms;
}

Answer plates(Call &call)
{
    return allow(call, {"1002", "1012"},
                 {{"ywlx", "K"},
                  {"appywmc", "补换号牌"},
                  {"gbf", "100"},
                  {"lpgbf", "5"},
                  {"pzywsfzq", "1"},
                  {"vehsflp", "1"},
                  {"vehhpnfyj", "1"},
                  {"vehhpzq", "1"},
                  {"hpnfddyj", "1"},
                  {"appywyy", reasonsFor("补领", "换领")}});
}

Answer permit(Call &call)
{
    return allow(call, {"1004", "1014"},
                 {{"ywlx", "L"},
                  {"appywmc", "补换行驶证"},
                  {"gbf", "15"},
                  {"pzywsfzq", "1"},
                  {"appywyy", reasonsFor("补领", "换领")}});
}

Answer sticker(Call &call)
{
    return allow(call, {"1005"},
                 {{"ywlx", "N"},
                  {"appywmc", "补领合格标志"},
                  {"gbf", "0"},
                  {"pzywsfzq", "1"},
                  {"appywyy", reasonsFor("补领", nullptr)},
                  {"netVehInsure", QJsonObject{{"sxrq", day(-100)}, {"zzrq", day(265)}}}});
}

const Handler handlers[] = {
    {"/vehBhl/numberPlate/checkStatus", plates},
    {"/vehBhl/travelCard/checkStatus", permit},
    {"/vehBhl/cert/checkStatus", sticker},
};

} // namespace

} // namespace sandbox
