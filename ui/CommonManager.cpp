#include "ui/CommonManager.h"

#include "platform/Device.h"
#include "platform/OpenUrl.h"
#include "platform/PushChannel.h"
#include "ui/Text.h"
#include "ui/Toast.h"

#include <QCoreApplication>

namespace {

struct SendMsgParam
{
    QString sjhm;
};
BOOST_DESCRIBE_STRUCT(SendMsgParam, (), (sjhm))

struct AddDriverSMSParam
{
    QString dabh, sjhm;
};
BOOST_DESCRIBE_STRUCT(AddDriverSMSParam, (), (dabh, sjhm))

struct DeviceInfoParam
{
    QString sbid, sbxh, xtmc, xtbb, yybb; // the phone, its model and system, the app's version
    QString bdchannelid, bduserid;        // its address for push messages
    std::optional<double> jd, wd;         // longitude and latitude
};
BOOST_DESCRIBE_STRUCT(DeviceInfoParam, (), (sbid, sbxh, xtmc, xtbb, yybb, bdchannelid, bduserid, jd, wd))

struct CrashParam
{
    QString sbid, yybb, bcnr;
};
BOOST_DESCRIBE_STRUCT(CrashParam, (), (sbid, yybb, bcnr))

struct OfficeParam
{
    QString businessTypeFzjg;
};
BOOST_DESCRIBE_STRUCT(OfficeParam, (), (businessTypeFzjg))

// clang-format off
struct SendMsgService : Service<"/userinfo/sjhm"> {};
struct AddDriverSMSService : Service<"/userinfo/sjhmOnDrv", QString> {};
struct RegisterCodeService : Service<"/user/getIdentifyingcode"> {};
struct FindPassCodeService : Service<"/user/getfindpasscode"> {};
struct HeadPortraitService : Service<"/profile/getprofile", Picture> {};
struct PushTagsService : Service<"/userinfo/tags", QStringList> {};
struct LaunchAdvertService : Service<"/user/advert", LaunchAdvert, Host::National> {};
struct VersionService : Service<"/user/version", AppVersion, Host::National> {};
struct AppFirstLaunchService : Service<"/deviceInfo/writeDeviceInfo", Nothing, Host::National> {};
struct CrashService : Service<"/deviceInfo/writeCrashInfo", Nothing, Host::National> {};
struct LogoutService : Service<"/ssoProxy/logout", Nothing, Host::National> {};
// clang-format on

} // namespace

void CommonManager::phoneCode(const QString &phone, const QString &functionId, Answer<Nothing> result,
                              const QString &fzjg, const QString &type)
{
    const SendMsgParam param{validOr(phone, {})};
    const Ticket ticket{
        .gnid = functionId, .businessType = type, .businessTypeFzjg = fzjg, .encType = Ticket::deviceKeys};
    if (functionId == u"9020")
        request<RegisterCodeService>(param, ticket, std::move(result));
    else if (functionId == u"9021") // the server knows the phone of the account that is being recovered
        request<FindPassCodeService>(BaseParam{}, ticket, std::move(result));
    else
        request<SendMsgService>(param, ticket, std::move(result));
}

void CommonManager::addDriverPhoneCode(const QString &phone, const QString &dabh, Answer<QString> result)
{
    const AddDriverSMSParam param{validOr(dabh, {}), validOr(phone, {})};
    request<AddDriverSMSService>(param, std::move(result));
}

void CommonManager::pictureCode(Answer<Picture> result)
{
    fetch<Picture>(SecurityAuth::shared().nationalUrl() + "captcha", BaseParam{}, std::move(result));
}

void CommonManager::ywPicture(const QString &fzjg, Answer<Picture> result)
{
    fetch<Picture>(SecurityAuth::shared().hostUrl() + "captcha", OfficeParam{fzjg}, std::move(result));
}

void CommonManager::getUserHeadPortrait(Answer<Picture> result)
{
    request<HeadPortraitService>(BaseParam{}, std::move(result));
}

void CommonManager::fetchPushTags(Answer<QStringList> result)
{
    request<PushTagsService>(BaseParam{}, std::move(result));
}

void CommonManager::launchAdvert(Answer<LaunchAdvert> result)
{
    request<LaunchAdvertService>(BaseParam{}, Ticket{.encType = Ticket::deviceKeys}, std::move(result));
}

void CommonManager::version(Answer<AppVersion> result)
{
    request<VersionService>(BaseParam{}, Ticket{.encType = Ticket::deviceKeys}, std::move(result));
}

void CommonManager::openStorePage()
{
    version([](const Reply<AppVersion> &reply) {
        if (!reply.ok() || !openWebPage(reply.data.xzdz))
            makeToastOnKeyWindow("暂时无法打开下载页面，请稍后再试");
    });
}

void CommonManager::uploadDeviceInfo(const std::optional<Coordinate> &place, Answer<Nothing> result)
{
    const Device &phone = Device::current();
    const PushChannel &push = PushChannel::shared();
    DeviceInfoParam param{.sbid = SecurityAuth::shared().deviceID(),
                          .sbxh = phone.model,
                          .xtmc = phone.systemName,
                          .xtbb = phone.systemVersion,
                          .yybb = QCoreApplication::applicationVersion(),
                          .bdchannelid = push.channelId,
                          .bduserid = push.userId};
    if (place) {
        param.jd = place->longitude;
        param.wd = place->latitude;
    }
    request<AppFirstLaunchService>(param, Ticket{.page = "0", .size = "0", .encType = Ticket::deviceKeys},
                                   std::move(result));
}

void CommonManager::uploadCrash(const QString &record, Answer<Nothing> result)
{
    const CrashParam param{SecurityAuth::shared().deviceID(), QCoreApplication::applicationVersion(), record};
    request<CrashService>(param, Ticket{.encType = Ticket::deviceKeys}, std::move(result));
}

void CommonManager::logout(Answer<Nothing> result)
{
    request<LogoutService>(BaseParam{}, Ticket{.encType = Ticket::deviceKeys}, std::move(result));
}
