#include "features/licence/licence.h"

#include "core/BaseManager.h"
#include "features/binding/binding.h"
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

struct LicenceBusiness
{
    const char *gnid;
    void (*check)(const BaseParam &param, Ticket ticket, Answer<Nothing> result);
};

const QHash<int, LicenceBusiness> businesses = {
    {8, {"2001", request<HzInitQmhzService>}},    {9, {"2003", request<HzInitYsbzService>}},
    {10, {"2013", request<HzInitShhzService>}},   {11, {"2002", request<HzInitClhzService>}},
    {12, {"2004", request<YqInitYqhzService>}},   {13, {"2012", request<YqInitYqsyService>}},
    {14, {"2006", request<YqInitYqstzmService>}},
};

} // namespace

void enterLicenceBusiness(BaseViewController &from, int businessStyle)
{
    if (!SecurityAuth::shared().driverFlag)
        return bindLicence(from);
    const QString fzjg = SecurityAuth::shared().driverData->fzjg;
    const LicenceBusiness &business = *businesses.find(businessStyle);
    business.check({}, {.gnid = business.gnid, .businessType = "2", .businessTypeFzjg = fzjg}, from.awaited([=, &from] {
        from.open(make<CljyXzViewController>(
            BusinessNotice{.businessStyle = businessStyle, .fzjg = fzjg, .agreed = [](auto &) {
                               notBuiltYet("YhsgViewController");
                           }}));
    }));
}
