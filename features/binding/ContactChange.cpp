#include "features/binding/ContactChange.h"

#include "features/binding/BindingManager.h"
#include "ui/Business.h"

ContactChange ContactChange::of(const vehcontactData &vehicle)
{
    return {.title = "机动车变更联系方式",
            .archive = "机动车",
            .functionId = businessOf(BusinessStyle::VehicleContactChange).gnid,
            .facts = {{"姓       名", vehicle.syr}, {"号牌种类", vehicle.hpzlStr}, {"号牌号码", vehicle.hphm}},
            .contact = {.dzyx = vehicle.dzyx, .sjhm = vehicle.sjhm, .yzbm = vehicle.yzbm1},
            .save = [hpzl = vehicle.hpzl, hphm = vehicle.hphm](const auto &changed, const auto &code, auto result) {
                BindingManager::shared().changeVehContact({changed, hpzl, hphm}, code, std::move(result));
            }};
}

ContactChange ContactChange::of(const MyBindLicenseResult &licence)
{
    return {
        .title = "驾驶证变更联系方式",
        .archive = "驾驶证",
        .functionId = businessOf(BusinessStyle::LicenceContactChange).gnid,
        .facts = {{"姓       名", licence.xm}, {"身份证明号码", licence.sfzmhm}, {"档案编号", licence.dabh}},
        .contact = {.dzyx = licence.dzyx, .sjhm = licence.sjhm, .yzbm = licence.lxzsyzbm, .lxzsxxdz = licence.lxzsxxdz},
        .save = [](const auto &changed, const auto &code, auto result) {
            BindingManager::shared().changeDrvContact(changed, code, std::move(result));
        }};
}
