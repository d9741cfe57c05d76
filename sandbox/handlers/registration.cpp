#include "sandbox/Handler.h"
#include "sandbox/World.h"

namespace sandbox {

// Registration and password recovery: each step finds what the earlier ones said by the session that the first one
// began.

struct Registration
{
    Account account;
    bool isLegitimate = false; // the second step has found what entitles to an account
    bool isOnFile = false;     // there is a licence or a vehicle, with somebody's phone number
};

struct Registrations
{
    QMap<QString, Registration> begun; // by session
    QSet<QString> proven;              // identity numbers that the outside payment app has confirmed
};

struct Recoveries
{
    struct Recovery
    {
        QString user;
        bool proven = false;
    };
    QMap<QString, Recovery> begun; // by session
};

static QString sessionOf(const Call &call)
{
    return call.ticket["mobileSessionId"].toString();
}

static Answer newSession(const QString &id, Answer answer = {})
{
    answer.sessionId = id;
    return answer;
}

static Answer beginRegistration(Call &call)
{
    const QString number = call.text("sfzmhm");
    if (call.state<World>().accounts.contains(number))
        return Answer::refusal("B100003", "该身份证明号码已注册");
    if (call.text("password1") != call.text("password2"))
        return Answer::refusal("B100004", "两次输入的密码不一致");
    const QString session = QUuid::createUuid().toString(QUuid::WithoutBraces);
    call.state<Registrations>().begun[session].account = {.password = call.text("password1"),
                                                          .record = {.csmc = "江苏省 南京市",
                                                                     .sfzmhm = number,
                                                                     .xm = call.text("xm"),
                                                                     .sjhm = call.text("sjhm"),
                                                                     .fzjg = call.text("fzjg"),
                                                                     .sfzmmc = call.text("sfzmmc"),
                                                                     .yhlx = "1",
                                                                     .dzyx = call.text("dzyx"),
                                                                     .zcsj = timestamp()}};
    return newSession(session);
}

// A step of a registration that has begun.
template<Answer (*step)(Call &, Registration &)>
Answer ofRegistration(Call &call)
{
    auto &begun = call.state<Registrations>().begun;
    const auto registration = begun.find(sessionOf(call));
    return registration == begun.end() ? Answer::refusal("B100007", "请重新填写注册信息") : step(call, *registration);
}

// The contact that is on file with what entitles to the account.
static Contact &contactOf(World &world, const Account &account)
{
    return account.hasLicence ? world.licences[account.record.sfzmhm].contact
                              : world.vehicles[account.plates.first()].contact;
}

static Answer comparePhone(Call &call, Registration &registration)
{
    registration.isOnFile = true;
    const Account &account = registration.account;
    registration.isLegitimate = contactOf(call.state<World>(), account).phone == account.record.sjhm;
    return registration.isLegitimate
               ? Answer()
               : Answer::refusal("B100185", "您填写的手机号码与档案中的不一致。是否更改档案中的手机号码并继续注册？");
}

static Answer licenceCheck(Call &call, Registration &registration)
{
    Account &account = registration.account;
    if (!call.state<World>().licences.contains(account.record.sfzmhm))
        return Answer::refusal("B100005", "没有查询到您的驾驶证信息");
    account.hasLicence = true;
    account.plates.clear();
    return comparePhone(call, registration);
}

static Answer vehicleCheck(Call &call, Registration &registration)
{
    Account &account = registration.account;
    const Vehicle vehicle = call.state<World>().vehicles.value(call.text("hphm"));
    if (vehicle.holder != account.record.sfzmhm || vehicle.record.hpzl != call.text("hpzl"))
        return Answer::refusal("B100006", "没有查询到您的机动车信息");
    account.hasLicence = false;
    account.plates = {vehicle.record.hphm};
    return comparePhone(call, registration);
}

// Learners have no vehicle; who buys his first car has no licence either.
static Answer mayRegisterAs(Call &call, Registration &registration)
{
    const World &world = call.state<World>();
    Account &account = registration.account;
    const QString number = account.record.sfzmhm;
    const bool hasVehicle =
        std::ranges::any_of(world.vehicles, [&](const Vehicle &vehicle) { return vehicle.holder == number; });
    if (hasVehicle || (call.text("bindtype") == u"6" && world.licences.contains(number)))
        return Answer::refusal("B100010", "您已有机动车或驾驶证，请选择车主用户或驾驶人用户");
    account.hasLicence = registration.isOnFile = false;
    account.plates.clear();
    registration.isLegitimate = true;
    return {};
}

static Answer openAccount(Call &call)
{
    const Account account = call.state<Registrations>().begun.take(sessionOf(call)).account;
    call.state<World>().accounts[account.record.sfzmhm] = account;
    Answer done;
    done.message = "注册成功，请登录";
    return done;
}

static Answer finishRegistration(Call &call, Registration &registration)
{
    if (!call.hasSmsCode())
        return wrongCode();
    return registration.isLegitimate ? openAccount(call) : Answer::refusal("B100007", "请重新填写注册信息");
}

static Answer needsIdentity(Call &call, Registration &registration)
{
    return call.state<Registrations>().proven.contains(registration.account.record.sfzmhm)
               ? Answer::refusal("B100177", "该用户已经通过实名认证校验")
               : Answer();
}

static Answer identityRequest(Call &, Registration &registration)
{
    return QJsonValue("apiname=identity&target_id=" + registration.account.record.sfzmhm);
}

static Answer identityResponse(Call &call, Registration &registration)
{
    if (call.text("3RdidentityParty") != u"0" || call.text("auth_code").isEmpty())
        return Answer::refusal("C100025", "实名认证未通过，请使用本人的账户授权");
    call.state<Registrations>().proven.insert(registration.account.record.sfzmhm);
    return {};
}

static Answer changePhoneAndRegister(Call &call, Registration &registration)
{
    BaseUserLoginResultDataUserInfo &record = registration.account.record;
    if (!registration.isOnFile || !call.state<Registrations>().proven.contains(record.sfzmhm))
        return Answer::refusal("B100011", "请先完成实名认证");
    if (!call.hasSmsCode())
        return wrongCode();
    record.sjhm = contactOf(call.state<World>(), registration.account).phone = call.text("sjhm");
    return openAccount(call);
}

static Answer agreement(Call &)
{
    return Answer::page(
        "<h3>服务协议</h3><p>用户应当如实填写注册信息，妥善保管登录密码，并对以其账户办理的业务负责。</p>"
        "<p>平台依法保护用户的个人信息，仅用于办理道路交通管理业务。</p>");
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
    const QString session = QUuid::createUuid().toString(QUuid::WithoutBraces);
    call.state<Recoveries>().begun[session] = {.user = account->record.sfzmhm};
    return newSession(session, QJsonValue(QString(account->record.sjhm).replace(3, 4, "****")));
}

static Answer proveRecovery(Call &call)
{
    auto &begun = call.state<Recoveries>().begun;
    if (!call.hasSmsCode() || !begun.contains(sessionOf(call)))
        return wrongCode();
    begun[sessionOf(call)].proven = true;
    return {};
}

static Answer savePassword(Call &call)
{
    const auto recovery = call.state<Recoveries>().begun.take(sessionOf(call));
    if (!recovery.proven)
        return Answer::refusal("B100009", "请先验证手机号码");
    call.state<World>().accounts[recovery.user].password = call.text("password1");
    return {};
}

static const Handler handlers[] = {
    {"/user/checksfzmhm", beginRegistration, Access::Open},
    {"/user/checkuserdrv", ofRegistration<licenceCheck>, Access::Open},
    {"/user/checkuserveh", ofRegistration<vehicleCheck>, Access::Open},
    {"/user/checkuserunbind", ofRegistration<mayRegisterAs>, Access::Open},
    {"/user/checkcodesave", ofRegistration<finishRegistration>, Access::Open},
    {"/userinfo/checkIdentityAccess", ofRegistration<needsIdentity>, Access::Open},
    {"/userinfo/tbAcReq", ofRegistration<identityRequest>, Access::Open},
    {"/userinfo/requestIdentityAccess", ofRegistration<identityResponse>, Access::Open},
    {"/userinfo/modifySjhmAndRegister", ofRegistration<changePhoneAndRegister>, Access::Open},
    {"/static/page/58858.html", agreement, Access::Open},
    {"/user/forgetPassHost", accountHost, Access::Open},
    {"/user/queryuser", accountPhone, Access::Open},
    {"/user/checkfindpasscode", proveRecovery, Access::Open},
    {"/user/findpasssave", savePassword, Access::Open},
};

} // namespace sandbox
