#include "sandbox/Handler.h"
#include "sandbox/World.h"

namespace sandbox {

// Registration and password recovery: each step finds what the same visitor's earlier ones said.

struct Registrations
{
    QMap<QString, Account> begun; // by visitor
};

struct Recoveries
{
    struct Recovery
    {
        QString user;
        bool proven = false;
    };
    QMap<QString, Recovery> begun; // by visitor
};

static Answer wrongCode()
{
    return Answer::refusal("B100002", "验证码错误");
}

static Answer beginRegistration(Call &call)
{
    const QString number = call.text("sfzmhm");
    if (call.state<World>().accounts.contains(number))
        return Answer::refusal("B100003", "该身份证明号码已注册");
    if (call.text("password1") != call.text("password2"))
        return Answer::refusal("B100004", "两次输入的密码不一致");
    call.state<Registrations>().begun[call.visitor] = {
        .password = call.text("password1"),
        .record = {.csmc = "江苏省 南京市",
                   .sfzmhm = number,
                   .xm = call.text("xm"),
                   .sjhm = call.text("sjhm"),
                   .fzjg = call.text("fzjg"),
                   .sfzmmc = call.text("sfzmmc"),
                   .yhlx = "1",
                   .dzyx = call.text("dzyx"),
                   .zcsj = QDateTime::currentDateTime().toString("yyyy-MM-dd HH:mm:ss")}};
    return {};
}

static Answer licenceCheck(Call &call)
{
    return call.text("dabh").size() == 12 ? Answer() : Answer::refusal("B100005", "驾驶证档案编号不正确");
}

static Answer vehicleCheck(Call &call)
{
    return call.text("fdjh").isEmpty() ? Answer::refusal("B100006", "机动车信息不正确") : Answer();
}

static Answer mayBind(Call &)
{
    return {};
}

static Answer finishRegistration(Call &call)
{
    auto &begun = call.state<Registrations>().begun;
    if (!begun.contains(call.visitor))
        return Answer::refusal("B100007", "请重新填写注册信息");
    if (!call.hasSmsCode())
        return wrongCode();
    const Account account = begun.take(call.visitor);
    call.state<World>().accounts[account.record.sfzmhm] = account;
    return {};
}

static const Account *namedAccount(Call &call)
{
    const auto &accounts = call.state<World>().accounts;
    const auto account = accounts.constFind(call.text("yhdh"));
    return account != accounts.cend() && account->record.xm == call.text("xm") ? &*account : nullptr;
}

static Answer accountHost(Call &call)
{
    if (!namedAccount(call))
        return Answer::refusal("B100008", "用户不存在或姓名不正确");
    return QJsonObject{{"host", call.provinceUrl}};
}

static Answer accountPhone(Call &call)
{
    const Account *account = namedAccount(call);
    if (!account)
        return Answer::refusal("B100008", "用户不存在或姓名不正确");
    call.state<Recoveries>().begun[call.visitor] = {.user = account->record.sfzmhm};
    return QJsonValue(QString(account->record.sjhm).replace(3, 4, "****"));
}

static Answer proveRecovery(Call &call)
{
    auto &begun = call.state<Recoveries>().begun;
    if (!call.hasSmsCode() || !begun.contains(call.visitor))
        return wrongCode();
    begun[call.visitor].proven = true;
    return {};
}

static Answer savePassword(Call &call)
{
    const auto recovery = call.state<Recoveries>().begun.take(call.visitor);
    if (!recovery.proven)
        return Answer::refusal("B100009", "请先验证手机号码");
    call.state<World>().accounts[recovery.user].password = call.text("password1");
    return {};
}

static const Handler handlers[] = {
    {"/user/checksfzmhm", beginRegistration, Access::Open},    {"/user/checkuserdrv", licenceCheck, Access::Open},
    {"/user/checkuserveh", vehicleCheck, Access::Open},        {"/user/checkuserunbind", mayBind, Access::Open},
    {"/user/checkcodesave", finishRegistration, Access::Open}, {"/user/forgetPassHost", accountHost, Access::Open},
    {"/user/queryuser", accountPhone, Access::Open},           {"/user/checkfindpasscode", proveRecovery, Access::Open},
    {"/user/findpasssave", savePassword, Access::Open},
};

} // namespace sandbox
