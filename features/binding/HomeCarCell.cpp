#include "features/binding/HomeCarCell.h"

#include "ui/Buttons.h"
#include "ui/CarCodes.h"

HomeCarCell::HomeCarCell() : plate_(plateLabel({10, 16, 115, plateBottom - 16}, {}, {}))
{
    setSelectionStyle(SelectionStyle::None);
    contentView()->addSubview(plate_);
}

void HomeCarCell::setCarData(const vehsData &car)
{
    plate_->setTitle(car.hphm);
    plate_->setBackgroundImage(Image::named(hpColor(car.hpzl)));
    plate_->setTitleColor(hpFontColor(car.hpzl));
}
