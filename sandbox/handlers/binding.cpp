#include "sandbox/Handler.h"
#include "sandbox/World.h"

// Vehicles and licences: bound to an account, unbound, and the contact details kept with them.
namespace sandbox {

static Account &account(const Call &call)
{
    return call.state<World>().accounts[call.user];
}

// The vehicle that a request names by kind and number, or null.
static Vehicle *vehicle(const Call &call)
{
    auto &vehicles = call.state<World>().vehicles;
    const auto found = vehicles.find(call.text("hphm"));
    if (found == vehicles.end())
        return nullptr;
    // Who binds a small electric car can only call it a small car.
    const QString kind = call.text("hpzl"), &known = found->record.hpzl;
    return kind == known || (kind == u"02" && known == u"52") ? &*found : nullptr;
}

static Vehicle *boundVehicle(const Call &call)
{
    return account(call).plates.contains(call.text("hphm")) ? vehicle(call) : nullptr;
}

static Answer bindVehicle(Call &call)
{
    const Vehicle *found = vehicle(call);
    if (!found)
        return refused("未查询到该机动车，请核对号牌种类和号牌号码");
    if (boundVehicle(call))
        return refused("您已绑定该机动车");
    if (found->holder != call.user)
        return refused("该机动车不在您名下，请到窗口办理绑定");
    account(call).plates.append(found->record.hphm);
    return {};
}

static Answer unbindVehicle(Call &call)
{
    const Vehicle *found = boundVehicle(call);
    if (!found)
        return refused("您未绑定该机动车");
    if (found->holder != call.user)
        return refused("非本人机动车，请到窗口办理解绑");
    account(call).plates.removeAll(found->record.hphm);
    return QJsonObject{{"simpleVehs", json::write(call.state<World>().vehiclesOf(call.user))}};
}

static Answer bindLicence(Call &call)
{
    const auto licence = call.state<World>().licences.value(call.user);
    const bool byCode = !call.text("checksum").isEmpty();
    if (byCode && (call.text("jszh") != call.user || !call.hasSmsCode()))
        return refused("驾驶证号码或验证码错误");
    if (licence.record.dabh.isEmpty() || (!byCode && licence.record.dabh != call.text("dabh")))
        return refused("档案编号与您的驾驶证不符");
    account(call).hasLicence = true;
    return {};
}

static Answer unbindLicence(Call &call)
{
    const auto licence = call.state<World>().licenceOf(call.user);
    if (!licence || licence->dabh != call.text("dabh"))
        return refused("您未绑定该驾驶证");
    account(call).hasLicence = false;
    return {};
}

static Answer licenceDetails(Call &call)
{
    if (!account(call).hasLicence)
        return refused("您还未绑定驾驶证");
    const auto &[record, name, contact] = call.state<World>().licences[call.user];
    return QJsonObject{{"sfzmhm", record.sfzmhm},     {"xm", name},
                       {"dabh", record.dabh},         {"fzjg", record.fzjg},
                       {"ztstr", record.ztStr},       {"sjhm", contact.phone},
                       {"dzyx", contact.mail},        {"lxzsxxdz", contact.address},
                       {"lxzsyzbm", contact.postcode}};
}

static Answer vehicleDetails(Call &call)
{
    const Vehicle *found = boundVehicle(call);
    if (!found || found->holder != call.user)
        return refused("非本人机动车，不能变更联系方式");
    const auto &[record, holder, certificate, engine, contact] = *found;
    return QJsonObject{{"hphm", record.hphm},  {"hpzl", record.hpzl},      {"hpzlStr", record.hpzlStr},
                       {"syr", record.syr},    {"sfzmhm", holder},         {"sjhm", contact.phone},
                       {"dzyx", contact.mail}, {"yzbm1", contact.postcode}};
}

static Answer change(const Call &call, Contact &contact)
{
    if (!call.hasSmsCode())
        return refused("验证码错误");
    contact = {call.text("sjhm"), call.text("dzyx"), call.text("lxzsxxdz"), call.text("yzbm")};
    return {};
}

static Answer changeLicence(Call &call)
{
    return account(call).hasLicence ? change(call, call.state<World>().licences[call.user].contact)
                                    : refused("您还未绑定驾驶证");
}

static Answer changeVehicle(Call &call)
{
    Vehicle *found = boundVehicle(call);
    return found && found->holder == call.user ? change(call, found->contact)
                                               : refused("非本人机动车，不能变更联系方式");
}

static const Handler handlers[] = {
    {"/userinfo/bind/veh", bindVehicle},           {"/userinfo/unbind/veh", unbindVehicle},
    {"/userinfo/bind/drv", bindLicence},           {"/userinfo/unbind/drv", unbindLicence},
    {"/userinfo/checkbefore/drv", licenceDetails}, {"/userinfo/drvdetail", licenceDetails},
    {"/userinfo/checkbefore/veh", vehicleDetails}, {"/userinfo/update/drv", changeLicence},
    {"/userinfo/update/veh", changeVehicle},
};

} // namespace sandbox
