#include "features/violations/IllegalDetailViewController.h"

#include "features/violations/DealWithlegalViewController.h"
#include "features/violations/IllegalCell.h"
#include "features/violations/IllegalManager.h"
#include "features/violations/PhotoStrip.h"
#include "features/violations/ViolationLines.h"
#include "platform/NotificationCenter.h"
#include "ui/Form.h"

namespace {

std::shared_ptr<TableCell> card(const IllegalRecordModel &record, const QString &hphm)
{
    const auto row = make<StampedRow>();
    row->setSelectionStyle(SelectionStyle::None);
    row->setStamp("weifa_05");
    auto lines = violationLines(record, "违法行为：");
    lines.insert(lines.begin(), {"号牌号码：", hphm});
    row->setLines(std::move(lines));
    return row;
}

} // namespace

IllegalDetailViewController::IllegalDetailViewController(const IllegalRecordModel &record, const IllegalCarModel &car)
    : model_(record), carModel_(car)
{
    setTitle("违法详情");
}

void IllegalDetailViewController::viewDidLoad()
{
    const auto form = add<Form>(view()->bounds());
    const auto photos = make<PhotoStrip>(view()->width());
    form->setHeader(photos);
    form->setSections({{.rows = {card(model_, carModel_.hphm)}}});
    if (showTreatButton) {
        form->setSubmit("马上处理", [this] { open(make<DealWithlegalViewController>(carModel_)); })
            ->setBackgroundColor(qiroRedColor());
        // What has been handled may be this one. The list below knows.
        NotificationCenter::shared().observe(weak_from_this(), "reloadMyIllega", [this](auto &) { back(); });
    }
    IllegalManager::shared().getIllegalRecordDetail(
        model_, awaited([photos](const IllegalRecordDetailModel &detail) { photos->setPhotos(detail.photos); }));
}
