#include "features/licence/licence.h"

#include "core/BaseManager.h"
#include "features/binding/binding.h"
#include "ui/Business.h"
#include "ui/CljyXzViewController.h"
#include "ui/Toast.h"

namespace {

// clang-format off
struct HzInitQmhzService   : Service<"/hz/initQmhz"> {};
struct HzInitYsbzService   : Service<"/hz/initYsbz"> {};
struct HzInitShhzService   : Service<"/hz/initShhz"> {};
struct HzInitClhzService   : Service<"/hz/initClhz"> {};
struct YqInitYqhzService   : Service<"/yq/initYqhz"> {};
struct YqInitYqsyService   : Service<"/yq/initYqsy"> {};
struct YqInitYqstzmService : Service<"/yq/initYqstzm"> {};
// clang-format on

struct checkDrivedataResult
{
    QString canDo; // "1": he has signed at the office, and may send a photo
    QString zt, xm;
    QJsonArray flows; // the photos that were sent in, the current one first
};
BOOST_DESCRIBE_STRUCT(checkDrivedataResult, (), (canDo, zt, xm, flows))

struct CheckdrivepictureService : Service<"/userinfo/initTjzp", checkDrivedataResult>
{
};

using Check = void (*)(const BaseParam &param, Ticket ticket, Answer<Nothing> result);

const std::map<BusinessStyle, Check> checks = {
    {BusinessStyle::LicenceRenewal, request<HzInitQmhzService>},
    {BusinessStyle::LostLicence, request<HzInitYsbzService>},
    {BusinessStyle::DamagedLicence, request<HzInitShhzService>},
    {BusinessStyle::OverAgeRenewal, request<HzInitClhzService>},
    {BusinessStyle::RenewalExtension, request<YqInitYqhzService>},
    {BusinessStyle::ReviewExtension, request<YqInitYqsyService>},
    {BusinessStyle::HealthProofExtension, request<YqInitYqstzmService>},
};

} // namespace

void enterLicenceBusiness(BaseViewController &from, BusinessStyle style)
{
    withLicence(from, [=, &from] {
        const QString fzjg = SecurityAuth::shared().driverData->fzjg;
        const auto readNotice = [=, &from] {
            from.open(make<CljyXzViewController>(BusinessNotice{
                .businessStyle = style, .fzjg = fzjg, .agreed = [](auto &) { notBuiltYet("YhsgViewController"); }}));
        };
        const Business &business = businessOf(style);
        checks.at(style)({}, {.gnid = business.gnid, .businessType = business.type, .businessTypeFzjg = fzjg},
                         from.awaited(readNotice));
    });
}

void openLicencePhoto(BaseViewController &from)
{
    request<CheckdrivepictureService>(BaseParam{}, from.awaited([](const checkDrivedataResult &photo) {
        if (photo.canDo != u"1")
            notBuiltYet("PictureNouploadViewController");
        else
            notBuiltYet(photo.flows.isEmpty() ? "PictureuploadViewController" : "PictureshibaiViewController");
    }));
}
