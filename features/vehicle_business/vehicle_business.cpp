#include "features/vehicle_business/vehicle_business.h"

#include "features/binding/binding.h"
#include "features/vehicle_business/CljyCarsViewController.h"

void openVehicleBusiness(BaseViewController &from, BusinessStyle style, const QString &title)
{
    withVehicle(from, [=](BaseViewController &screen) { screen.open(make<CljyCarsViewController>(style, title)); });
}
