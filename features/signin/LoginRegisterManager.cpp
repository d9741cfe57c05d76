#include "features/signin/LoginRegisterManager.h"

#include "core/RememberMe.h"
#include "features/signin/signin.h"
#include "platform/PushChannel.h"
#include "ui/CommonManager.h"
#include "ui/Text.h"

namespace {

struct CheckuserunbindParam
{
    QString bindtype;
};
BOOST_DESCRIBE_STRUCT(CheckuserunbindParam, (), (bindtype))

struct FindPwdPassSaveParam
{
    QString password1, password2;
};
BOOST_DESCRIBE_STRUCT(FindPwdPassSaveParam, (), (password1, password2))

struct FindPwdRoute
{
    QString host;
};
BOOST_DESCRIBE_STRUCT(FindPwdRoute, (), (host))

// clang-format off
struct UserRegisterService : Service<"/user/checksfzmhm"> {};
struct RegisterCheckUserDrvService : Service<"/user/checkuserdrv"> {};
struct RegisterCheckUserVehService : Service<"/user/checkuserveh"> {};
struct RegisterCheckCodeValidService : Submission<"/user/checkcodesave", "注册账户", signInPage> {};
struct CheckuserunbindService : Service<"/user/checkuserunbind"> {};
struct FindPwdFindRouteService : Service<"/user/forgetPassHost", FindPwdRoute, Host::National> {};
struct FindPwdCheckPassCodeService : Service<"/user/checkfindpasscode"> {};
struct FindPwdPassSaveService : Submission<"/user/findpasssave", "重置密码", signInPage> {};
struct ChangePasswordService : Submission<"/userinfo/update/passwd", "修改密码", signInPage> {};
// clang-format on

/// Answers the account's phone, which gets the code of the next step.
struct FindPwdFindUserService : Service<"/user/queryuser", QString>
{
    static constexpr bool needsData = true;
};

constexpr double secondsToPicture = 5; // the first screens after a sign-in have the network to themselves

void remember(const Authentication &user, const BaseUserLoginResultDataUserInfo &record)
{
    // First of all, so that the app may be killed here: no pattern ever opens the account of another user.
    if (user.username != RememberMe::keyChainByKey("qiroUserid"))
        RememberMe::setObjectToRememberMeWithValue("", "qiroGesturePassword");
    RememberMe::setKeyChainWithValue(user.username, "qiroUserid");
    RememberMe::setKeyChainWithValue(user.password, "qiropassword");
    RememberMe::setObjectToRememberMeWithValue(record.xm, "qiroUserName");
    RememberMe::setObjectToRememberMeWithValue(record.sjhm, "qiroPhone");
    RememberMe::addToAccountHistory(user.username);
}

void fetchPictureLater()
{
    runLater(secondsToPicture, [session = SecurityAuth::shared().generation()] {
        if (session == SecurityAuth::shared().generation())
            LoginRegisterManager::shared().getUserHeadPortrait();
    });
}

} // namespace

void LoginRegisterManager::login(const Authentication &user, Answer<BaseUserLoginResultData> result)
{
    const BaseUserLoginParam param{.username = user.username,
                                   .password = QString::fromLatin1(QUrl::toPercentEncoding(user.password)),
                                   .captcha = validOr(user.verifyCode, {})};
    request<BaseServerAuth>(param, [user, result = std::move(result)](Reply<BaseUserLoginResultData> reply) {
        // Without token and server nothing could be asked for afterwards.
        if (reply.ok() && !(isValid(reply.data.enctn) && isValid(reply.data.userHost)))
            reply = BaseServer::fixedReply<BaseUserLoginResultData>(ResultCodeList::UnknownData);
        if (reply.ok()) {
            remember(user, reply.data.userinfo);
            SecurityAuth::shared().signIn(user.username, user.password, reply.data);
            fetchPictureLater();
        }
        if (result)
            result(reply);
    });
}

void LoginRegisterManager::registerFirstByUser(const LoginRegisterModel &user, Answer<Nothing> result)
{
    const Ticket ticket{
        .page = "0", .size = "0", .userType = "1", .captcha = user.codeNumber, .encType = Ticket::deviceKeys};
    request<UserRegisterService>(user.registerParam, ticket, std::move(result));
}

void LoginRegisterManager::registerSecondByUser(const LoginRegisterModel &user, Answer<Nothing> result)
{
    const Ticket ticket{.page = "0", .size = "0", .encType = Ticket::deviceKeys};
    if (user.registerType == RegisterType::Driver)
        request<RegisterCheckUserDrvService>(user.checkDrvParam, ticket, std::move(result));
    else if (user.registerType == RegisterType::VehicleOwner)
        request<RegisterCheckUserVehService>(user.checkVehParam, ticket, std::move(result));
    else
        request<CheckuserunbindService>(CheckuserunbindParam{QString::number(int(user.registerType))},
                                        Ticket{.encType = Ticket::deviceKeys}, std::move(result));
}

void LoginRegisterManager::registerThreeByUser(const LoginRegisterModel &user, Answer<Nothing> result)
{
    const Ticket ticket{.yzm = user.phoneCode, .gnid = "9020", .encType = Ticket::deviceKeys};
    request<RegisterCheckCodeValidService>(BaseParam{}, ticket, std::move(result));
}

void LoginRegisterManager::findPwdFirstStep(const UserModel &user, Answer<QString> result)
{
    const FindPwdFindUserParam param{.yhdh = user.idNumber, .xm = user.name};
    findAccountServer(param, [param, result = std::move(result)](const Reply<Nothing> &server) {
        if (!server.ok())
            return result(BaseServer::replyTo<QString>(server));
        request<FindPwdFindUserService>(param, Ticket{.encType = Ticket::deviceKeys}, result);
    });
}

void LoginRegisterManager::findPwdSecondStep(const UserModel &user, Answer<Nothing> result)
{
    const Ticket ticket{.yzm = user.phoneCode, .gnid = "9021", .encType = Ticket::deviceKeys};
    request<FindPwdCheckPassCodeService>(BaseParam{}, ticket, std::move(result));
}

void LoginRegisterManager::findPwdThirdStep(const UserModel &user, Answer<Nothing> result)
{
    request<FindPwdPassSaveService>(FindPwdPassSaveParam{user.password, user.password},
                                    Ticket{.encType = Ticket::deviceKeys}, std::move(result));
}

void LoginRegisterManager::findAccountServer(const FindPwdFindUserParam &user, Answer<Nothing> result)
{
    request<FindPwdFindRouteService>(
        user, Ticket{.encType = Ticket::deviceKeys},
        [result = std::move(result), session = SecurityAuth::shared().generation()](const Reply<FindPwdRoute> &route) {
            // Whoever has signed in since stays with his own province.
            if (session != SecurityAuth::shared().generation())
                return result({});
            if (route.ok())
                SecurityAuth::shared().setHost(route.data.host);
            result(BaseServer::replyTo<Nothing>(route));
        });
}

void LoginRegisterManager::changePwd(const ChangePasswordParam &param, Answer<Nothing> result)
{
    request<ChangePasswordService>(param, std::move(result));
}

void LoginRegisterManager::fetchPushTags()
{
    CommonManager::shared().fetchPushTags([](const Reply<QStringList> &reply) {
        if (!reply.data.isEmpty())
            PushChannel::shared().tags = reply.data;
    });
}

void LoginRegisterManager::getUserHeadPortrait()
{
    fetchPushTags();
    CommonManager::shared().getUserHeadPortrait([user = SecurityAuth::shared().username](const Reply<Picture> &reply) {
        if (reply.ok())
            RememberMe::savaData(reply.data.bytes, "qiroUserPhoto" + user);
    });
}
