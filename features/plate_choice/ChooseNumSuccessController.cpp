#include "features/plate_choice/ChooseNumSuccessController.h"

#include "features/plate_choice/CarNumPlaceController.h"
#include "platform/NavigationController.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

namespace {

std::shared_ptr<Label> wrappedText(const QRectF &frame, const QString &text, int size)
{
    auto label = make<Label>(frame, text);
    label->setFont(systemFont(size));
    label->setMaxLines(0);
    label->sizeToFit();
    return label;
}

std::shared_ptr<TableCell> heading()
{
    auto row = make<TableCell>();
    row->setSelectionStyle(SelectionStyle::None);
    row->textLabel()->setFont(systemFont(19, true));
    row->textLabel()->setAlignment(Qt::AlignHCenter);
    row->textLabel()->setText("预选机动车号牌凭证");
    return row;
}

} // namespace

ChooseNumSuccessController::ChooseNumSuccessController(TwoData successData, IssuingOffice office)
    : successData_(std::move(successData)), office_(std::move(office))
{
    setTitle("选号完成");
}

void ChooseNumSuccessController::back()
{
    if (navigationController()->find<CarNumPlaceController>())
        navigationController()->popToRoot();
    else
        BaseViewController::back();
}

void ChooseNumSuccessController::viewDidLoad()
{
    const TwoData &chosen = successData_;
    const auto form = add<Form>(view()->bounds());
    form->setSeparatorsHidden(true);
    form->setHeader(deadline());
    form->setSections(
        {{.rows = {heading(), make<ValueRow>("号牌号码", chosen.hphm), make<ValueRow>("车辆识别代号", chosen.clsbdh),
                   make<ValueRow>("身份证明名称", chosen.sfzmmc), make<ValueRow>("身份证明号码", chosen.sfzmhm),
                   make<ValueRow>("车主姓名/名称", chosen.syr), make<ValueRow>("手机号码", chosen.sjhm),
                   make<ValueRow>("固定电话", chosen.lxdh), make<ValueRow>("电子邮箱", chosen.dzyx),
                   make<ValueRow>("邮政编码", chosen.yzbm), make<ValueRow>("邮寄详细地址", chosen.zzxxdz),
                   make<ValueRow>("住所详细地址", chosen.zsxxdz)}}});
    form->setFooter(code());
    ChooseCarNumManager::shared().qrcodeChooseNum(office_, chosen.hphm, whileOpen([this](const Reply<Picture> &reply) {
                                                      if (reply.ok())
                                                          qrCodeImage_->setImage(reply.data.image);
                                                  }));
}

std::shared_ptr<View> ChooseNumSuccessController::deadline()
{
    constexpr qreal side = 10, above = 16, icon = 20, gap = 5;
    const QString text =
        "您已成功预选号牌，请在%1(含)之前办结注册登记业务。国产机动车到辖区车管所办理，进口机动车必须到市"
        "车管所办理。";
    const qreal wide = view()->width(), left = side + icon + gap;
    auto band = make<View>(QRectF(0, 0, wide, 0));
    band->setBackgroundColor(orangeColor());
    band->add<ImageView>(QRectF(side, above, icon, icon), Image::named("rili_choose"));
    const auto label =
        wrappedText({left, above, wide - left - side, 0}, text.arg(filterValidStr(successData_.qrrq)), 17);
    label->setTextColor(Qt::white);
    band->addSubview(label);
    band->setHeight(label->bottom() + above);
    return band;
}

std::shared_ptr<View> ChooseNumSuccessController::code()
{
    constexpr qreal gap = 10, side = 15, square = 180;
    const qreal wide = view()->width();
    auto footer = make<View>(QRectF(0, 0, wide, 0));
    footer->add<ImageView>(QRectF(gap, gap, wide - 2 * gap, 1), Image::named("line"));
    qrCodeImage_ = footer->add<ImageView>(QRectF((wide - square) / 2, 2 * gap, square, square));
    qrCodeImage_->setBackgroundColor(Qt::white);
    const auto notice =
        wrappedText({side, qrCodeImage_->bottom() + gap, wide - 2 * side, 0}, filterValidStr(successData_.xhjgxz), 15);
    footer->addSubview(notice);
    footer->setHeight(notice->bottom() + side);
    return footer;
}
