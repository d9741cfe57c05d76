#include "core/SecurityAuth.h"
#include "sandbox/Handler.h"

namespace sandbox {

// What every feature asks for: SMS codes, the account's tags, facts about the phone.

static Answer done(Call &)
{
    return {};
}

static Answer smsCode(Call &call)
{
    const QString phone = call.text("sjhm");
    return phone.size() == 11 || call.path.endsWith("getfindpasscode") ? Answer() : refused("手机号码不正确");
}

static Answer smsCodeToLicenceHolder(Call &)
{
    return QJsonValue("7d1f");
}

static Answer tags(Call &)
{
    return QJsonValue(QJsonArray{"江苏", "南京"});
}

static Answer noAdvert(Call &)
{
    return QJsonObject();
}

static Answer version(Call &)
{
    return QJsonObject{{"bbh", "1.0.0"}, {"xzdz", "https://example.com/download"}};
}

static const Handler handlers[] = {
    {"/userinfo/sjhm", smsCode, Access::Open},
    {"/userinfo/sjhmOnDrv", smsCodeToLicenceHolder},
    {"/user/getIdentifyingcode", smsCode, Access::Open},
    {"/user/getfindpasscode", smsCode, Access::Open},
    {"/userinfo/tags", tags},
    {"/user/advert", noAdvert, Access::Open},
    {"/user/version", version, Access::Open},
    {"/deviceInfo/writeDeviceInfo", done, Access::Open},
    {"/deviceInfo/writeCrashInfo", done, Access::Open},
};

} // namespace sandbox
