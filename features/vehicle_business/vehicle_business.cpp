#include "features/vehicle_business/vehicle_business.h"

#include "features/binding/binding.h"
#include "ui/Toast.h"

void openVehicleBusiness(BaseViewController &from, BusinessStyle /*style*/, const QString & /*title*/)
{
    withVehicle(from, [](auto &) { notBuiltYet("CljyCarsViewController"); });
}
