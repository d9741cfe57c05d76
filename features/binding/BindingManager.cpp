#include "features/binding/BindingManager.h"

#include "features/home/home.h"
#include "ui/Business.h"

namespace {

constexpr ShownAt homepage{"首页", renewSummary};
constexpr ShownAt contactDetails{"首页“变更联系方式”"};
// clang-format off
struct BindVehicleService               : Submission<"/userinfo/bind/veh", "绑定机动车", homepage> {};
struct BindDriveLicenseService          : Submission<"/userinfo/bind/drv", "绑定驾驶证", homepage> {};
struct UnbindDriveLicenseService        : Submission<"/userinfo/unbind/drv", "解绑驾驶证", homepage> {};
struct CheckDrvLXFSService              : Service<"/userinfo/checkbefore/drv"> {};
struct ChangeDriveLicenseContactService : Submission<"/userinfo/update/drv", "变更驾驶证联系方式", contactDetails> {};
struct ChangeVehicleContactService      : Submission<"/userinfo/update/veh", "变更机动车联系方式", contactDetails> {};
// clang-format on

struct UnbindVehicleService : Submission<"/userinfo/unbind/veh", "解绑机动车", homepage, VehicleUnbindData>
{
    static constexpr bool needsData = false; // the summary has it
};

struct BoundLicenseService : BufferService<"/userinfo/drvdetail", MyBindLicenseResult>
{
    static constexpr bool needsData = true;
};
struct VehContactService : Service<"/userinfo/checkbefore/veh", vehcontactData>
{
    static constexpr bool needsData = true;
};

const QString vehicleContact = businessOf(BusinessStyle::VehicleContactChange).gnid;
const QString licenceContact = businessOf(BusinessStyle::LicenceContactChange).gnid;

} // namespace

void BindingManager::bindCar(const BindVehicleParam &vehicle, Answer<Nothing> result)
{
    request<BindVehicleService>(vehicle, std::move(result));
}

void BindingManager::unBindCar(const vehsData &vehicle, Answer<VehicleUnbindData> result)
{
    request<UnbindVehicleService>(VehicleParam{.hpzl = vehicle.hpzl, .hphm = vehicle.hphm}, std::move(result));
}

void BindingManager::bindDriver(const BindDriveLicenseParam &licence, const QString &code, Answer<Nothing> result)
{
    request<BindDriveLicenseService>(licence, Ticket{.yzm = code}, std::move(result));
}

void BindingManager::unBindDriveLicense(const QString &dabh, Answer<Nothing> result)
{
    request<UnbindDriveLicenseService>(UnbindDriveLicenseParam{dabh}, std::move(result));
}

void BindingManager::checkDrvLxfs(Answer<Nothing> result)
{
    // This one service reads the function id from the model, not from the ticket.
    request<CheckDrvLXFSService>(BaseParam{.gnid = licenceContact}, std::move(result));
}

void BindingManager::driverContact(Answer<MyBindLicenseResult> result)
{
    request<BoundLicenseService>(BaseParam{}, Ticket{.userType = "1"}, std::move(result));
}

void BindingManager::carContact(const vehsData &vehicle, Answer<vehcontactData> result)
{
    request<VehContactService>(VehicleParam{.hpzl = vehicle.hpzl, .hphm = vehicle.hphm}, Ticket{.gnid = vehicleContact},
                               std::move(result));
}

void BindingManager::changeDrvContact(const ChangeDriveLicenseContactParam &contact, const QString &code,
                                      Answer<Nothing> result)
{
    request<ChangeDriveLicenseContactService>(contact, Ticket{.yzm = code, .gnid = licenceContact}, std::move(result));
}

void BindingManager::changeVehContact(const ChangeVehicleContactParam &contact, const QString &code,
                                      Answer<Nothing> result)
{
    request<ChangeVehicleContactService>(contact, Ticket{.yzm = code, .gnid = vehicleContact}, std::move(result));
}
