#include "features/licence/licence.h"

#include "features/binding/binding.h"
#include "features/licence/DLWriteInfoViewController.h"
#include "features/licence/LicenceManager.h"
#include "features/licence/LqfsViewController.h"
#include "features/licence/PictureuploadViewController.h"
#include "features/licence/YhsgViewController.h"
#include "ui/Business.h"
#include "ui/CljyXzViewController.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

namespace {

FactsPage holderPage(const QString &business, const QString &name, const DriverModel &licence)
{
    return {.title = QString("确认%1信息").arg(business),
            .sections = {
                {.rows = {make<ValueRow>("姓名", name), make<ValueRow>("驾驶证号码", hideSFZMSubString(licence.sfzmhm)),
                          make<ValueRow>("有效期止日期", licence.yxqz)}}}};
}

FactsPage holderPage(const BhDrverModel &renewal)
{
    FactsPage page =
        holderPage(businessOf(renewal.businessStyle).name, SecurityAuth::shared().userinfo.userinfo.xm, renewal.drv);
    page.next = [renewal](auto &holder) { holder.open(make<LqfsViewController>(renewal)); };
    page.screensKept = 1;
    return page;
}

FactsPage holderPage(const DelayModel &extension)
{
    const bool isCertificate = extension.businessStyle == BusinessStyle::HealthProofExtension;
    FactsPage page = holderPage(isCertificate ? "提交身体证明" : businessOf(extension.businessStyle).name,
                                extension.drv.xm, extension.drv);
    page.next = [extension](auto &holder) { holder.open(make<DLWriteInfoViewController>(extension)); };
    page.screensKept = 2; // with what the home page led to: the notice or the licence
    return page;
}

/// The notice of the office, the rules, and whose licence it is come before every form.
template<class Application>
void begin(BaseViewController &from, const Application &application)
{
    const auto confirmHolder = [application](BaseViewController &rules) {
        rules.open(make<FactsController>(holderPage(application)));
    };
    from.open(make<CljyXzViewController>(BusinessNotice{
        .businessStyle = application.businessStyle, .fzjg = application.drv.fzjg, .agreed = [=](auto &notice) {
            notice.open(make<YhsgViewController>(confirmHolder));
        }}));
}

template<class Application>
void enter(BaseViewController &from, BusinessStyle style)
{
    const auto checked = [&from](const Application &application) { begin(from, application); };
    LicenceManager::shared().check(style, SecurityAuth::shared().driverData->fzjg,
                                   Answer<Application>(from.awaited(checked)));
}

} // namespace

void enterLicenceBusiness(BaseViewController &from, BusinessStyle style)
{
    const bool isExtension = style >= BusinessStyle::RenewalExtension;
    withLicence(from, [=, &from] { isExtension ? enter<DelayModel>(from, style) : enter<BhDrverModel>(from, style); });
}

void openLicencePhoto(BaseViewController &from)
{
    LicenceManager::shared().photoState(from.awaited([&from](const checkDrivedataResult &state) {
        if (state.canDo != u"1")
            from.open(make<FactsController>(photoRefused(state)));
        else if (state.flows.isEmpty())
            from.open(make<PictureuploadViewController>(state));
        else
            from.open(make<FactsController>(photoStatus(state)));
    }));
}
