#include "features/vehicle_business/CljyCarsViewController.h"

#include "core/SecurityAuth.h"
#include "features/binding/binding.h"
#include "features/document_replacement/document_replacement.h"
#include "features/vehicle_business/BhCarManager.h"
#include "features/vehicle_business/InspectionCarController.h"
#include "platform/NotificationCenter.h"
#include "ui/CarTableViewCell.h"
#include "ui/CljyXzViewController.h"
#include "ui/Colors.h"

CljyCarsViewController::CljyCarsViewController(BusinessStyle style, const QString &title)
{
    businessStyle = style;
    setTitle(title);
}

void CljyCarsViewController::viewDidLoad()
{
    carTableView_ = add<TableView>(view()->bounds());
    carTableView_->setBackgroundColor(0xf3f3f3);
    carTableView_->setSource(this);
    NotificationCenter::shared().observe(weak_from_this(), "CarOrDriverChanged", [this](auto &) { reloadHomeCar(); });
    reloadHomeCar();
}

void CljyCarsViewController::reloadHomeCar()
{
    carDataArray_ = SecurityAuth::shared().currentCarArray;
    carTableView_->reloadData();
}

std::shared_ptr<View> CljyCarsViewController::headerView(int)
{
    auto band = make<View>();
    band->setBackgroundColor(0xf5f5f5);
    const auto text = band->add<Label>(QRectF(10, 10, carTableView_->width() - 10, 20), "请选择需要办理的机动车");
    text->setFont(systemFont(17));
    text->setTextColor(darkBlackColor());
    return band;
}

std::shared_ptr<TableCell> CljyCarsViewController::cellForRow(const IndexPath &path)
{
    const vehsData &car = *carDataArray_[path.row];
    const auto cell = carTableView_->dequeue<CarTableViewCell>("car");
    cell->setCar(car.hphm, car.hpzl, car.ztStr);
    cell->setAccessory(Accessory::Disclosure);
    return cell;
}

void CljyCarsViewController::didSelectRow(const IndexPath &path)
{
    const vehsData &car = *carDataArray_[path.row];
    if (car.owner == u"1")
        checkOut(car);
    else
        makeToast("非本人机动车，请去服务网点办理。");
}

void CljyCarsViewController::checkOut(const vehsData &car)
{
    switch (businessStyle) {
    case BusinessStyle::PlateReplacement:
    case BusinessStyle::PermitReplacement:
    case BusinessStyle::StickerReplacement:
        return replaceDocument(car);
    case BusinessStyle::InspectionBooking:
        return bookInspection(car);
    case BusinessStyle::VehicleContactChange:
        return changeVehicleContact(*this, car);
    default: // is no business of a vehicle
        return;
    }
}

void CljyCarsViewController::bookInspection(const vehsData &car)
{
    const auto next = [this, car](const VehNsyyCheckBusinessData &areas) {
        open(make<InspectionCarController>(car, areas));
    };
    BhCarManager::shared().carCheckBusinessStatus(car, awaited(next, "验证中..."));
}

void CljyCarsViewController::replaceDocument(const vehsData &car)
{
    const auto readNotice = [this, car](const QJsonObject &check) {
        const auto fillIn = [replacement = Replacement{businessStyle, car, check}](BaseViewController &screen) {
            fillInReplacement(screen, replacement);
        };
        const auto agreed = [=](BaseViewController &page) {
            page.open(make<ConfirmCarInfoViewController>(car, fillIn));
        };
        open(make<CljyXzViewController>(
            BusinessNotice{.businessStyle = businessStyle, .fzjg = car.fzjg, .agreed = agreed}));
    };
    BhCarManager::shared().checkReplacement(businessStyle, car, awaited(readNotice, "验证中..."));
}
