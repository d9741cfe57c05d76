#include "features/binding/HomeCarCell.h"

#include "ui/Buttons.h"

HomeCarCell::HomeCarCell() : plate_(plateLabel({10, 16, 115, plateBottom - 16}, {}, {}))
{
    setSelectionStyle(SelectionStyle::None);
    contentView()->addSubview(plate_);
}

void HomeCarCell::setCarData(const vehsData &car)
{
    showPlate(*plate_, car.hphm, car.hpzl);
}
