#include "features/vehicle_business/vehicle_business.h"

#include "core/SecurityAuth.h"
#include "features/binding/binding.h"
#include "ui/Toast.h"

void openVehicleBusiness(BaseViewController &from, BusinessStyle style, const QString &title)
{
    if (SecurityAuth::shared().currentCarArray.isEmpty())
        return bindCarFor(from, style, title);
    notBuiltYet("CljyCarsViewController");
}
