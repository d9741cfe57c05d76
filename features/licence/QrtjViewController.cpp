#include "features/licence/QrtjViewController.h"

#include "features/licence/LicenceManager.h"
#include "features/progress/progress.h"
#include "ui/Business.h"
#include "ui/Colors.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

QrtjViewController::QrtjViewController(BhDrverModel renewal)
    : ConfirmController({businessOf(renewal.businessStyle).gnid, renewal.drv.fzjg, "2"}), renewal_(std::move(renewal))
{
    setBackToHome(true);
}

std::vector<FormSection> QrtjViewController::facts()
{
    bill_ = std::make_unique<DeliveryBill>(*this, DeliveryQuestion{.fzjg = renewal_.drv.fzjg, .businessType = "2"},
                                           businessOf(renewal_.businessStyle).gnid, Money::fromYuan(renewal_.gbf),
                                           std::vector<DeliveredItem>{{.delivery = renewal_.delivery}});
    const auto fee = make<ValueRow>("工本费", bill_->feeText());
    fee->setValueColor(qiroRedColor());
    FormSection summary{.rows = {make<ValueRow>("申请业务", renewal_.ywmc),
                                 make<ValueRow>("驾驶证号", hideSFZMSubString(renewal_.drv.sfzmhm)), fee}};
    if (renewal_.businessStyle == BusinessStyle::OverAgeRenewal)
        summary.rows.insert(summary.rows.end() - 1, make<ValueRow>("现准驾车型", renewal_.xzjcx));
    std::vector<FormSection> sections = bill_->sections();
    sections.insert(sections.begin(), summary);
    return sections;
}

void QrtjViewController::submit(const QString &code)
{
    const auto done = [this](const QString &number) {
        openSubmitted(*this, {.style = renewal_.businessStyle,
                              .name = renewal_.ywmc,
                              .applicant = SecurityAuth::shared().userinfo.userinfo.xm,
                              .fzjg = renewal_.drv.fzjg,
                              .wwlsh = number});
    };
    LicenceManager::shared().save(renewal_, code, submittedOnce(done, "提交中..."));
}
