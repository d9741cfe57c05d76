#include "features/document_replacement/BhphSubmitViewController.h"

#include "features/document_replacement/BhphResultViewController.h"
#include "features/document_replacement/ReplacementManager.h"
#include "features/progress/progress.h"
#include "ui/Colors.h"
#include "ui/FormRows.h"

BhphSubmitViewController::BhphSubmitViewController(BhphSubmitModel application)
    : ConfirmController({.functionId = application.kind.gnid, .fzjg = application.car.fzjg, .type = "1"}),
      application_(std::move(application))
{
    setBackToHome(true);
}

std::vector<FormSection> BhphSubmitViewController::facts()
{
    bill_ = std::make_unique<DeliveryBill>(*this, application_.deliveryQuestion(), application_.kind.gnid,
                                           application_.fee(), application_.items());
    const auto fee = make<ValueRow>("工本费", bill_->feeText());
    fee->setValueColor(qiroRedColor());
    std::vector<FormSection> sections = bill_->sections();
    if (application_.kind.style != BusinessStyle::PlateReplacement)
        sections.front().title = application_.delivery.isPosted ? "邮政寄递" : "自取网点";
    sections.insert(sections.begin(), {.rows = {make<ValueRow>("申请业务", application_.name()),
                                                make<ValueRow>("号牌号码", application_.car.hphm), fee}});
    return sections;
}

void BhphSubmitViewController::submit(const QString &code)
{
    ReplacementManager::shared().submit(
        application_, code, submittedOnce([this](const QString &number) { showSubmitted(number); }, "提交中..."));
}

void BhphSubmitViewController::showSubmitted(const QString &number)
{
    const auto showRecord = [application = application_, items = bill_->items()](BaseViewController &from) {
        from.open(make<BhphResultViewController>(application, items));
    };
    openSubmitted(*this, {.style = application_.kind.style,
                          .name = application_.submittedName(),
                          .applicant = application_.car.syr,
                          .fzjg = application_.car.fzjg,
                          .wwlsh = number,
                          .showRecord = showRecord});
}
