#include "features/exam_booking/LearningDrivingCertificationViewController.h"

#include "platform/ImageView.h"
#include "platform/NavigationController.h"
#include "ui/Alert.h"
#include "ui/DesignScale.h"
#include "ui/FitHeight.h"
#include "ui/Form.h"
#include "ui/LinesRow.h"
#include "ui/Text.h"

namespace {

std::shared_ptr<TableCell> numberRow(const ExamCard &card)
{
    auto row = make<TableCell>();
    row->textLabel()->setText(filterValidStr(card.bh_key) + filterValidStr(card.xh));
    row->setSelectionStyle(SelectionStyle::None);
    return row;
}

std::shared_ptr<TableCell> detailsRow(const ExamCard &card)
{
    const std::pair<QString, QString> details[] = {
        {card.xm_key, card.xm},         {card.xb_key, card.xb},       {card.csrq_key, card.csrq},
        {card.sfzmhm_key, card.sfzmhm}, {card.zjcxdh_key, card.zjcx}, {card.yxqqsrq_key, card.yxqs},
        {card.yxqjzrq_key, card.yxqz},
    };
    std::vector<CaptionedLine> lines;
    for (const auto &[caption, value] : details)
        lines.emplace_back(filterValidStr(caption), value);
    return linesRow(std::move(lines));
}

} // namespace

LearningDrivingCertificationViewController::LearningDrivingCertificationViewController(
    const LearningDrvCertData &permit, bool isScanned)
    : permit_(permit), isScanned_(isScanned)
{
    setTitle("学习驾驶证明");
}

void LearningDrivingCertificationViewController::viewDidLoad()
{
    const auto form = add<Form>(view()->bounds());
    form->setHeader(pictures());
    form->setSections({{.rows = {numberRow(permit_.examcard), detailsRow(permit_.examcard)}}});
    form->setFooter(hint());
    if (isValid(permit_.cwxx) && !isValid(permit_.examcard.zpurl))
        systemAlert(permit_.cwxx);
}

void LearningDrivingCertificationViewController::back()
{
    if (isScanned_)
        navigationController()->popToRoot();
    else
        BaseViewController::back();
}

std::shared_ptr<View> LearningDrivingCertificationViewController::pictures() const
{
    const DesignScale scale = DesignScale::ofScreen();
    const qreal wide = scale.x(320), margin = scale.y(15), narrow = scale.y(8);
    auto header = make<View>(QRectF(0, 0, wide, wide * 4 / 7));
    const auto panel = header->add<View>(QRectF(0, margin, wide, header->height() - 2 * margin));
    panel->setBackgroundColor({197, 217, 240});

    const qreal side = panel->height() - 2 * narrow, high = isScanned_ ? side : panel->height() - 2 * margin;
    const auto photo = panel->add<ImageView>(QRectF(2 * margin, (panel->height() - high) / 2, high * 2 / 3, high));
    photo->setContentMode(ContentMode::AspectFit);
    if (isValid(permit_.examcard.zpurl))
        photo->setUrl(permit_.examcard.zpurl);
    if (isScanned_) {
        photo->setLeft((wide - photo->width()) / 2);
    } else {
        const Image code = Image::fromData(QByteArray::fromBase64(permit_.ewm.toLatin1()));
        panel->add<ImageView>(QRectF(wide - 2 * margin - side, narrow, side, side), code)
            ->setContentMode(ContentMode::AspectFit);
    }
    return header;
}

std::shared_ptr<View> LearningDrivingCertificationViewController::hint() const
{
    const DesignScale scale = DesignScale::ofScreen();
    auto label = make<Label>(QRectF(0, 0, scale.x(320), 0));
    label->setInsets({scale.x(15), 10, scale.x(15), 10});
    label->setMaxLines(0);
    label->setFont(systemFont(13));
    label->setRuns(
        {{.text = filterValidStr(permit_.tsxx1) + '\n', .size = 16}, {.text = filterValidStr(permit_.tsxx)}});
    fitHeight(*label);
    return label;
}
