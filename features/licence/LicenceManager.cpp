#include "features/licence/LicenceManager.h"

#include "features/progress/progress.h"
#include "ui/Business.h"
#include "ui/Text.h"

namespace {

struct HzSaveParam
{
    QString sgsx = "0";
    QString xzjcx;
    QString sxh, wddm; // the address or the station
};
BOOST_DESCRIBE_STRUCT(HzSaveParam, (), (sgsx, xzjcx, sxh, wddm))

struct YqSaveParam
{
    QString yqyy;
    QString sgsx = "0";
    QString qtyy;
};
BOOST_DESCRIBE_STRUCT(YqSaveParam, (), (yqyy, sgsx, qtyy))

constexpr ShownAt photos{"“我的驾驶证”的“上传照片”"};

/// Once it is taken it is taken, with or without a serial number.
template<Path path, Path deed>
struct LicenceApplication : Submission<path, deed, applications, QString>
{
    static constexpr bool needsData = false;
};

// clang-format off
struct HzInitQmhzService   : Service<"/hz/initQmhz", BhDrverModel> {};
struct HzInitYsbzService   : Service<"/hz/initYsbz", BhDrverModel> {};
struct HzInitShhzService   : Service<"/hz/initShhz", BhDrverModel> {};
struct HzInitClhzService   : Service<"/hz/initClhz", BhDrverModel> {};
struct YqInitYqhzService   : Service<"/yq/initYqhz", DelayModel> {};
struct YqInitYqsyService   : Service<"/yq/initYqsy", DelayModel> {};
struct YqInitYqstzmService : Service<"/yq/initYqstzm", DelayModel> {};

struct HzSaveQmhzService   : LicenceApplication<"/hz/saveQmhz", "期满换证"> {};
struct HzSaveYsbzService   : LicenceApplication<"/hz/saveYsbz", "遗失补证"> {};
struct HzSaveShhzService   : LicenceApplication<"/hz/saveShhz", "损毁换证"> {};
struct HzSaveClhzService   : LicenceApplication<"/hz/saveClhz", "超龄换证"> {};
struct YqSaveYqhzService   : LicenceApplication<"/yq/saveYqhz", "延期换证"> {};
struct YqSaveYqsyService   : LicenceApplication<"/yq/saveYqsy", "延期审验"> {};
struct YqSaveYqstzmService : LicenceApplication<"/yq/saveYqstzm", "延期提交身体证明"> {};
struct YqUploadImageService : Service<"/yq/uploadImage"> {};

struct CheckdrivepictureService     : Service<"/userinfo/initTjzp", checkDrivedataResult> {};
struct DriveuploadimageService      : Service<"/userinfo/uploaddrvImage"> {};
struct DriveUploadImagetooService   : Submission<"/userinfo/saveTjzp", "提交驾驶证照片", photos, checkDrivedataResult> {};
// clang-format on

template<class Application, class SaveParam>
struct Requests
{
    BusinessStyle style;
    void (*check)(const BaseParam &param, Ticket ticket, Answer<Application> result);
    void (*save)(const SaveParam &param, Ticket ticket, Answer<QString> result);
};

constexpr Requests<BhDrverModel, HzSaveParam> renewals[] = {
    {BusinessStyle::LicenceRenewal, request<HzInitQmhzService>, request<HzSaveQmhzService>},
    {BusinessStyle::LostLicence, request<HzInitYsbzService>, request<HzSaveYsbzService>},
    {BusinessStyle::DamagedLicence, request<HzInitShhzService>, request<HzSaveShhzService>},
    {BusinessStyle::OverAgeRenewal, request<HzInitClhzService>, request<HzSaveClhzService>},
};

constexpr Requests<DelayModel, YqSaveParam> extensions[] = {
    {BusinessStyle::RenewalExtension, request<YqInitYqhzService>, request<YqSaveYqhzService>},
    {BusinessStyle::ReviewExtension, request<YqInitYqsyService>, request<YqSaveYqsyService>},
    {BusinessStyle::HealthProofExtension, request<YqInitYqstzmService>, request<YqSaveYqstzmService>},
};

const auto &requestsOf(BusinessStyle style, const auto &all)
{
    return *std::ranges::find(all, style, [](const auto &each) { return each.style; });
}

Ticket ticketFor(const QString &fzjg)
{
    return {.businessType = "2", .businessTypeFzjg = fzjg};
}

template<class Application>
void checkWith(const auto &all, BusinessStyle style, const QString &fzjg, Answer<Application> result)
{
    Ticket ticket = ticketFor(fzjg);
    ticket.gnid = businessOf(style).gnid;
    requestsOf(style, all).check({}, ticket, [style, result = std::move(result)](Reply<Application> reply) {
        reply.data.businessStyle = style;
        result(reply);
    });
}

const QString uploadFailed = "上传照片失败，请重新提交";

/// The platform knows a photo only as the last one of the session. So whoever goes back and submits another has to wait
/// until the first is saved; else that would take the second photo.
template<class T>
bool takesTurn(Answer<T> &result, const QString &deed)
{
    static std::weak_ptr<void> current;
    if (!current.expired()) {
        runLater(0, [=] { result({.message = uploadFailed, .deed = deed}); });
        return false;
    }
    const std::shared_ptr<void> turn = std::make_shared<Nothing>();
    current = turn;
    result = [turn, result](const Reply<T> &reply) {
        current.reset(); // the network may hold this function for a moment longer
        result(reply);
    };
    return true;
}

/// Each try to save begins with an upload, and ends with it where that fails.
template<class Upload, class T>
void uploadFirst(const QByteArray &photo, const QString &fzjg, const QString &deed, const Answer<T> &result,
                 const std::function<void()> &save)
{
    Ticket ticket = ticketFor(fzjg);
    ticket.files = {{.bytes = photo}};
    request<Upload>(BaseParam{}, ticket, [=](const Reply<Nothing> &uploaded) {
        if (uploaded.ok())
            return save();
        Reply<T> failure = BaseServer::replyTo<T>(uploaded);
        failure.deed = deed;
        result(failure);
    });
}

QString ownOffice()
{
    const auto licence = SecurityAuth::shared().driverData;
    return licence ? licence->fzjg : QString();
}

} // namespace

void LicenceManager::check(BusinessStyle renewal, const QString &fzjg, Answer<BhDrverModel> result)
{
    checkWith(renewals, renewal, fzjg, std::move(result));
}

void LicenceManager::check(BusinessStyle extension, const QString &fzjg, Answer<DelayModel> result)
{
    checkWith(extensions, extension, fzjg, std::move(result));
}

void LicenceManager::save(const BhDrverModel &renewal, const QString &code, Answer<QString> result)
{
    HzSaveParam param;
    if (renewal.businessStyle == BusinessStyle::OverAgeRenewal)
        param.xzjcx = renewal.xzjcx;
    if (renewal.delivery.isPosted)
        param.sxh = renewal.delivery.address.sxh;
    else
        param.wddm = renewal.delivery.station.code;
    Ticket ticket = ticketFor(renewal.drv.fzjg);
    ticket.yzm = code;
    requestsOf(renewal.businessStyle, renewals).save(param, ticket, std::move(result));
}

void LicenceManager::save(const DelayModel &extension, const QString &code, Answer<QString> result)
{
    const Business &business = businessOf(extension.businessStyle);
    if (!takesTurn(result, business.name))
        return;
    Ticket ticket = ticketFor(extension.drv.fzjg);
    ticket.yzm = code;
    ticket.gnid = business.gnid; // renewals go without
    const YqSaveParam param{.yqyy = extension.delayReason.yqyyKey, .qtyy = validOr(extension.otherReason, "1")};
    const auto save = [=, request = requestsOf(extension.businessStyle, extensions).save] {
        request(param, ticket, result);
    };
    const Answer<QString> failed = [result](Reply<QString> reply) {
        if (reply.code != addresseeGone)
            reply.message = uploadFailed;
        result(reply);
    };
    uploadFirst<YqUploadImageService>(extension.delayImgData, extension.drv.fzjg, business.name, failed, save);
}

void LicenceManager::photoState(Answer<checkDrivedataResult> result)
{
    request<CheckdrivepictureService>(BaseParam{}, std::move(result));
}

void LicenceManager::savePhoto(const QByteArray &photo, Answer<checkDrivedataResult> result)
{
    if (!takesTurn(result, DriveUploadImagetooService::deed))
        return;
    const QString fzjg = ownOffice();
    uploadFirst<DriveuploadimageService>(photo, fzjg, DriveUploadImagetooService::deed, result, [=] {
        request<DriveUploadImagetooService>(BaseParam{}, ticketFor(fzjg), result);
    });
}
