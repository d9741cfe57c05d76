#include "features/licence/DLCheckWriteInfo.h"

#include "features/licence/LicenceManager.h"
#include "features/progress/progress.h"
#include "ui/Business.h"
#include "ui/FormRows.h"
#include "ui/PhotoRow.h"
#include "ui/Text.h"

DLCheckWriteInfo::DLCheckWriteInfo(DelayModel extension)
    : ConfirmController({businessOf(extension.businessStyle).gnid, extension.drv.fzjg, "2"}),
      extension_(std::move(extension))
{
    setBackToHome(true);
}

std::vector<FormSection> DLCheckWriteInfo::facts()
{
    const auto photo = make<PhotoRow>(PhotoTexts{.title = "延期事由证明照片", .isFixed = true});
    photo->setPhoto(QImage::fromData(extension_.delayImgData));
    return {{.rows = {make<ValueRow>("业务类型", extension_.ywmc),
                      make<ValueRow>("延期原因", validOr(extension_.otherReason, extension_.delayReason.yqyyValue)),
                      make<ValueRow>("驾驶证号", hideSFZMSubString(extension_.drv.sfzmhm)), photo}}};
}

void DLCheckWriteInfo::submit(const QString &code)
{
    const auto done = [this](const QString &number) {
        openSubmitted(*this, {.style = extension_.businessStyle,
                              .name = extension_.ywmc,
                              .applicant = extension_.drv.xm,
                              .fzjg = extension_.drv.fzjg,
                              .wwlsh = number});
    };
    LicenceManager::shared().save(extension_, code, submittedOnce(done, "提交中...", "申请提交成功"));
}
