#include "sandbox/Handler.h"
#include "sandbox/Sessions.h"
#include "sandbox/World.h"

// What people change of their accounts, and how they suspend, enable or delete them.
namespace sandbox {

namespace {

struct Pictures
{
    QMap<QString, QByteArray> byUser;
};

// Who has proven his present phone and may name another one.
struct PhoneChanges
{
    QSet<QString> proven;
};

// Which suspended account a visitor has proven to be his.
struct Enablings
{
    QMap<QString, QString> begun;
};

Account &accountOf(Call &call)
{
    return call.state<World>().accounts[call.user];
}

void touch(Account &account)
{
    account.record.gxsj = timestamp();
}

void endSessionsOf(Call &call, const QString &user)
{
    call.state<Sessions>().byId.removeIf([&](auto session) { return session->user == user; });
}

} // namespace

static Answer changeDetails(Call &call)
{
    if (call.text("yjdz").isEmpty())
        return refused("联系地址不能为空");
    Account &account = accountOf(call);
    account.record.dzyx = call.text("dzyx");
    account.record.yjdz = call.text("yjdz");
    account.record.yzbm = call.text("yzbm");
    touch(account);
    return {};
}

static Answer savePicture(Call &call)
{
    if (call.files.isEmpty())
        return refused("请选择头像");
    call.state<Pictures>().byUser[call.user] = call.files.first().bytes;
    return {};
}

static Answer picture(Call &call)
{
    return Answer::picture(call.state<Pictures>().byUser.value(call.user));
}

static Answer provePhone(Call &call)
{
    if (!call.hasSmsCode() || call.ticket["gnid"] != "9011")
        return wrongCode();
    call.state<PhoneChanges>().proven.insert(call.user);
    return {};
}

// The user's files follow his account.
static Answer changePhone(Call &call)
{
    if (!call.state<PhoneChanges>().proven.contains(call.user))
        return refused("请先验证原手机号码");
    if (!call.hasSmsCode() || call.ticket["gnid"] != "9012")
        return wrongCode();
    call.state<PhoneChanges>().proven.remove(call.user);
    World &world = call.state<World>();
    const QString phone = call.text("sjhm");
    Account &account = accountOf(call);
    account.record.sjhm = phone;
    touch(account);
    if (account.hasLicence)
        world.licences[call.user].contact.phone = phone;
    for (const QString &plate : account.plates)
        if (world.vehicles[plate].holder == call.user)
            world.vehicles[plate].contact.phone = phone;
    return {};
}

static Answer changePassword(Call &call)
{
    Account &account = accountOf(call);
    if (call.text("oldpasswd") != account.password)
        return refused("原密码错误");
    if (call.text("newpasswd1") != call.text("newpasswd2"))
        return refused("两次输入的密码不一致");
    account.password = call.text("newpasswd1");
    return {};
}

static Answer deleteAccount(Call &call)
{
    if (!call.hasSmsCode())
        return wrongCode();
    call.state<World>().accounts.remove(call.user);
    endSessionsOf(call, call.user);
    return {};
}

static Answer suspendAccount(Call &call)
{
    if (!call.hasSmsCode())
        return wrongCode();
    accountOf(call).isSuspended = true;
    endSessionsOf(call, call.user);
    return {};
}

static Answer findSuspended(Call &call)
{
    const QString user = call.text("yhdh");
    const Account account = call.state<World>().accounts.value(user);
    if (account.record.xm != call.text("xm") || account.record.sjhm != call.text("sjhm") ||
        account.password != call.text("password"))
        return refused("用户信息不正确");
    if (!account.isSuspended)
        return refused("该账户未暂停，无需启用");
    call.state<Enablings>().begun[call.visitor] = user;
    return QJsonValue(account.record.sjhm);
}

static Answer enableAccount(Call &call)
{
    auto &begun = call.state<Enablings>().begun;
    if (!call.hasSmsCode() || !begun.contains(call.visitor))
        return wrongCode();
    call.state<World>().accounts[begun.take(call.visitor)].isSuspended = false;
    return {};
}

static const Handler handlers[] = {
    {"/userinfo/update/userdetail", changeDetails},
    {"/profile/profileSave", savePicture},
    {"/profile/getprofile", picture},
    {"/userinfo/check/smscode", provePhone},
    {"/userinfo/update/userphone", changePhone},
    {"/userinfo/update/passwd", changePassword},
    {"/userinfo/deleteself", deleteAccount},
    {"/userinfo/pauseself", suspendAccount},
    {"/user/queryDisableUser", findSuspended, Access::Open},
    {"/user/enableUser", enableAccount, Access::Open},
};

} // namespace sandbox
