#include "ui/PlateRows.h"

#include "platform/Window.h"
#include "ui/Buttons.h"
#include "ui/CarCodes.h"
#include "ui/Text.h"
#include "ui/UIProvinceKeyboard.h"

PlateRows::PlateRows(const QString &fzjg, const QString &placeholder)
    : kind_(make<ValueRow>("号牌种类", "小型汽车")),
      number_(make<FieldRow>("号牌号码", placeholder, FieldKind::PlateNumber)),
      province_(blueButton({0, 5, 50, 34}, isValid(fzjg) ? fzjg.left(1) : "京"))
{
    kind_->offer(carcodeValues());

    constexpr qreal gap = 8;
    province_->setImage(Image::named("province_select"));
    province_->setImagePlace(ImagePlace::Right);
    province_->setFont(systemFont(15));
    province_->onTap([button = province_.get()] {
        if (Window *window = button->window())
            window->endEditing();
        chooseProvince([weak = std::weak_ptr(button->shared_from_this()), button](const QString &character) {
            if (weak.lock())
                button->setTitle(character);
        });
    });
    const auto side = make<View>(QRectF(0, 0, province_->width() + gap, 44));
    side->addSubview(province_);
    number_->field()->setLeftView(side);
}

QString PlateRows::hpzl() const
{
    return carTypeCode(kind_->value());
}

QString PlateRows::hphm() const
{
    const QString number = trim(number_->text());
    return isValid(number) ? province_->title() + number.toUpper() : QString();
}
