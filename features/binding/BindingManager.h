#pragma once

#include "core/BaseManager.h"
#include "features/binding/BindingRecords.h"

/// Requests about the vehicles and the licence of the signed-in user.
class BindingManager : public BaseManager<BindingManager>
{
public:
    void bindCar(const BindVehicleParam &vehicle, Answer<Nothing> result);
    void unBindCar(const vehsData &vehicle, Answer<VehicleUnbindData> result);
    /// The SMS code goes with a check sum; a file number needs neither.
    void bindDriver(const BindDriveLicenseParam &licence, const QString &code, Answer<Nothing> result);
    void unBindDriveLicense(const QString &dabh, Answer<Nothing> result);

    /// Whether the licence's contact details may be changed, and what they are.
    void checkDrvLxfs(Answer<Nothing> result);
    void driverContact(Answer<MyBindLicenseResult> result);
    /// Both in one for a vehicle.
    void carContact(const vehsData &vehicle, Answer<vehcontactData> result);

    void changeDrvContact(const ChangeDriveLicenseContactParam &contact, const QString &code, Answer<Nothing> result);
    void changeVehContact(const ChangeVehicleContactParam &contact, const QString &code, Answer<Nothing> result);
};
