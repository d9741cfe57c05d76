#include "features/account/UserInfoCenterManager.h"

#include "core/BaseServerUserinfoServices.h"
#include "core/RememberMe.h"
#include "features/signin/signin.h"
#include "platform/Jpeg.h"
#include "ui/Images.h"

namespace {

struct CheckSMSCodeParam
{
    QString sjhm = ""; // the server knows it
};
BOOST_DESCRIBE_STRUCT(CheckSMSCodeParam, (), (sjhm))

struct ChangePhoneParam
{
    QString sjhm;
};
BOOST_DESCRIBE_STRUCT(ChangePhoneParam, (), (sjhm))

struct CheckQRCodeParam
{
    QString ewminfo;
};
BOOST_DESCRIBE_STRUCT(CheckQRCodeParam, (), (ewminfo))

constexpr ShownAt ownDetails{"“我的信息”", BaseServerUserinfoServices::needToCleanTableData};
constexpr ShownAt portrait{"重新登录后的“我的个人中心”"};
// clang-format off
struct ChangeUserInfoService : Submission<"/userinfo/update/userdetail", "修改我的信息", ownDetails> {};
struct SaveUserIconService : Submission<"/profile/profileSave", "上传头像", portrait> {};
struct CheckSMSCodeService : Service<"/userinfo/check/smscode"> {};
struct ChangePhoneService : Submission<"/userinfo/update/userphone", "修改手机号码", ownDetails> {};
struct EnableSuspendedAccountService : Submission<"/user/enableUser", "启用账户", signInPage> {};
struct CheckQRCodeService : Service<"/sweepEwm/result", CodeResult> {};
// clang-format on

struct VerifyPwdInfoService : Service<"/user/queryDisableUser", QString>
{
    static constexpr bool needsData = true;
};

void rememberPhone(const QString &phone)
{
    RememberMe::setObjectToRememberMeWithValue(phone, "qiroPhone");
}

// Neither missing nor partly hidden.
bool isWholeNumber(const QString &phone)
{
    return phone.size() == 11 && std::ranges::all_of(phone, [](QChar digit) { return digit.isDigit(); });
}

QImage noWiderThan(int width, const QImage &photo)
{
    return photo.width() > width ? imageCompressForWidth(photo, width) : photo;
}

} // namespace

void UserInfoCenterManager::getUserInfo(Answer<BaseUserLoginResultDataUserInfo> result)
{
    request<BaseServerUserinfoServices>(Ticket{}, [result = std::move(result)](const auto &reply) {
        if (reply.ok() && isWholeNumber(reply.data.sjhm))
            rememberPhone(reply.data.sjhm);
        result(reply);
    });
}

void UserInfoCenterManager::keptUserInfo(Answer<BaseUserLoginResultDataUserInfo> result)
{
    request<BaseServerUserinfoServices>(Ticket{.loadCache = "1"}, std::move(result));
}

void UserInfoCenterManager::changeUserInfo(const ChangeUserInfoParam &param, Answer<Nothing> result)
{
    request<ChangeUserInfoService>(param, Ticket{.gnid = "9010"}, std::move(result));
}

void UserInfoCenterManager::changePhoto(const QImage &photo, Answer<Nothing> result)
{
    constexpr int mostPixels = 640;
    const QImage small = noWiderThan(mostPixels, photo);
    const QString file = "qiroUserPhoto" + SecurityAuth::shared().username;
    request<SaveUserIconService>(BaseParam{}, Ticket{.files = {{.bytes = jpegData(small, 0.1)}}},
                                 [=, result = std::move(result)](const Reply<Nothing> &reply) {
                                     if (reply.ok())
                                         RememberMe::savaData(jpegData(small, 1), file);
                                     result(reply);
                                 });
}

void UserInfoCenterManager::checkPhoneCode(const QString &code, Answer<Nothing> result)
{
    request<CheckSMSCodeService>(CheckSMSCodeParam{}, Ticket{.page = "0", .size = "0", .yzm = code, .gnid = "9011"},
                                 std::move(result));
}

void UserInfoCenterManager::updateUserPhone(const QString &phone, const QString &code, Answer<Nothing> result)
{
    const Ticket ticket{.page = "0", .size = "0", .yzm = code, .gnid = "9012"};
    request<ChangePhoneService>(ChangePhoneParam{phone}, ticket, [=, result = std::move(result)](const auto &reply) {
        if (reply.ok())
            rememberPhone(phone);
        if (!reply.isUnknown)
            return result(reply);
        // The account tells whether it has the number now.
        getUserInfo([=](const Reply<BaseUserLoginResultDataUserInfo> &user) {
            if (user.ok() && user.data.sjhm == phone)
                return result({.codeIndex = ResultCodeList::Success, .deed = reply.deed});
            result(user.code == addresseeGone ? BaseServer::replyTo<Nothing>(user) : reply);
        });
    });
}

void UserInfoCenterManager::verifyPwdInfo(const VerifyPwdInfoParam &param, Answer<QString> result)
{
    findAccountServer(param.yhdh, param.xm, [param, result = std::move(result)](const Reply<Nothing> &server) {
        if (!server.ok())
            return result(BaseServer::replyTo<QString>(server));
        request<VerifyPwdInfoService>(param, Ticket{.encType = Ticket::deviceKeys}, result);
    });
}

void UserInfoCenterManager::enableSuspendedAccount(const QString &code, Answer<Nothing> result)
{
    request<EnableSuspendedAccountService>(Ticket{.yzm = code, .encType = Ticket::deviceKeys}, std::move(result));
}

void UserInfoCenterManager::checkQRCode(const QString &code, Answer<CodeResult> result)
{
    request<CheckQRCodeService>(CheckQRCodeParam{code}, std::move(result));
}
