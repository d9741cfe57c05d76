#include "ui/CarTableViewCell.h"

#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/Text.h"

CarTableViewCell::CarTableViewCell()
{
    constexpr qreal beside = 135, wide = 150, high = 20;
    plate_ = plateLabel({10, 16, 115, 48}, {}, {});
    contentView()->addSubview(plate_);
    const auto caption = contentView()->add<Label>(QRectF(beside, 18, wide, high), "机动车状态");
    state_ = contentView()->add<Label>(QRectF(beside, 43, wide, high));
    for (const auto &label : {caption, state_})
        label->setFont(systemFont(14));
    caption->setTextColor(midBlackColor());
    state_->setTextColor(darkBlackColor());
    setAccessory(Accessory::Disclosure);
}

void CarTableViewCell::setCar(const QString &hphm, const QString &hpzl, const QString &state)
{
    showPlate(*plate_, hphm, hpzl);
    state_->setText(filterValidStr(state));
}
