#include "features/home/LicenceSummary.h"

#include "core/SessionRecords.h"
#include "features/home/CountRun.h"
#include "platform/TableView.h"
#include "ui/Buttons.h"
#include "ui/DesignScale.h"
#include "ui/Text.h"
#include "ui/UICZLProgressViewRing.h"

namespace {

std::vector<TextRun> workText(const QString &due, const QString &overdue)
{
    return {{.text = "待办："}, countRun(due), {.text = "  逾期："}, countRun(overdue)};
}

QColor colorOf(double points)
{
    return points >= 10 ? qiroRedColor() : points <= 6 ? qiroGreenColor() : QColor(0xff8000);
}

} // namespace

LicenceSummary::LicenceSummary() : View(DesignScale::ofScreen().rect(0, 0, 320, 290))
{
    const DesignScale design = DesignScale::ofScreen();
    setBackgroundColor(Qt::white);
    driverLabel_ = imageLabel(design.rect(0, 3, 320, 30), Image::named("registe_driver_normal"), {});
    countLabel_ = add<Label>(design.rect(0, 33, 320, 24));
    countLabel_->setFont(systemFont(15));
    countLabel_->setAlignment(Qt::AlignHCenter);
    countLabel_->setRuns(workText("0", "0"));
    add<View>(QRectF(0, design.y(60), width(), 1))->setBackgroundColor(TableView::groupedBackground());

    scoreProgressView_ = add<UICZLProgressViewRing>(design.rect(90, 85, 140, 140), "累计记分", "分");
    validView_ = imageLabel(design.rect(0, 240, 320, 44), Image::named("driver_valid"), {});
    validView_->setFont(systemFont(13));
    validView_->setTitleColor(Qt::gray);
    for (const auto &text : {driverLabel_, validView_})
        addSubview(text);
}

void LicenceSummary::setLicence(const drvsData &licence)
{
    driverLabel_->setTitle("驾驶证号：" + validOr(hideSFZMSubString(licence.sfzmhm), "--"));
    countLabel_->setRuns(workText(licence.dbsl, licence.yqsl));
    validView_->setTitle("驾驶证有效期止：" + validOr(licence.yxqz, "未知"));
    if (isValid(licence.ljjf))
        setPoints(licence.ljjf.toDouble());
    else
        scoreProgressView_->clear();
}

/// The ring empties from full to what is left of the twelve points.
void LicenceSummary::setPoints(double points)
{
    constexpr double all = 12;
    const double left = (all - points) / all, seconds = points > 11 ? 0.5 : 0.5 + 0.3 * left;
    scoreProgressView_->setPrimaryColor(colorOf(points));
    scoreProgressView_->setProgress(
        1, 0, [ring = scoreProgressView_.get(), left, seconds] { ring->setProgress(left, seconds); });
}

void LicenceSummary::onPoints(std::function<void()> action)
{
    scoreProgressView_->onTitleTap(std::move(action));
}
