#include "sandbox/Handler.h"
#include "sandbox/World.h"

// Whether somebody may begin a business of his licence.
namespace sandbox {

static std::optional<drvsData> licenceOf(const Call &call)
{
    return call.state<World>().licenceOf(call.user);
}

// Open to whoever has been reminded of it.
static Handler::Function ifDue(const QString &reminder, const QString &otherwise)
{
    return [=](Call &call) -> Answer {
        const auto licence = licenceOf(call);
        const auto names = [&](const serviceMessagesData &message) { return message.ywlx == reminder; };
        return licence && std::ranges::any_of(licence->serviceMessages, names) ? Answer() : refused(otherwise);
    };
}

static Answer ifBound(Call &call)
{
    return licenceOf(call) ? Answer() : refused("您还未绑定驾驶证");
}

static Answer photoState(Call &call)
{
    const auto licence = call.state<World>().licences.value(call.user);
    return QJsonObject{{"canDo", "1"}, {"xm", licence.name}, {"zt", "正常"}, {"flows", QJsonArray()}};
}

static const Handler handlers[] = {
    {"/hz/initQmhz", ifDue("2009", "驾驶证有效期满前90日内方可办理期满换证")},
    {"/hz/initClhz", ifDue("2026", "您的年龄未达到60周岁，无需办理超龄换证")},
    {"/hz/initYsbz", ifBound},
    {"/hz/initShhz", ifBound},
    {"/yq/initYqhz", ifDue("2009", "驾驶证有效期满前90日内方可办理延期换证")},
    {"/yq/initYqsy", ifDue("2006", "您的驾驶证目前无需审验")},
    {"/yq/initYqstzm", ifDue("2002", "您目前无需提交身体条件证明")},
    {"/userinfo/initTjzp", photoState},
};

} // namespace sandbox
