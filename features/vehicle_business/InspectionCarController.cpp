#include "features/vehicle_business/InspectionCarController.h"

#include "features/vehicle_business/BhCarManager.h"
#include "features/vehicle_business/CljyInfoViewController.h"
#include "features/vehicle_business/CljyResultViewController.h"
#include "platform/NavigationController.h"
#include "ui/ChoiceListController.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

InspectionCarController::InspectionCarController(const vehsData &car, VehNsyyCheckBusinessData areas)
    : ConfirmCarInfoViewController(car, [this](auto &) { nextStep(); }), areas_(std::move(areas)), fzjg_(car.fzjg)
{
    // What the screen shows is where the vehicle gets booked.
    if (areas_.distSupport && !areas_.fzjglist.isEmpty() && !areas_.fzjglist.contains(fzjg_))
        fzjg_ = areas_.fzjglist.firstKey();
}

void InspectionCarController::viewDidLoad()
{
    ConfirmCarInfoViewController::viewDidLoad();
    navigationItem().right = {barButton("预约结果", [this] { open(make<CljyResultViewController>(car(), fzjg_)); })};
}

std::vector<std::shared_ptr<TableCell>> InspectionCarController::rows()
{
    auto rows = ConfirmCarInfoViewController::rows();
    if (areas_.distSupport) {
        area_ = make<ValueRow>("区域", areas_.fzjglist.value(fzjg_));
        area_->onChoose([this] { chooseArea(); });
        rows.push_back(area_);
    }
    return rows;
}

void InspectionCarController::chooseArea()
{
    const auto chosen = [this](int index) {
        fzjg_ = areas_.fzjglist.keys().value(index);
        area_->setValue(areas_.fzjglist.value(fzjg_));
        update();
    };
    open(make<ChoiceListController>(ChoiceList{.title = "选择区域",
                                               .texts = areas_.fzjglist.values(),
                                               .current = area_->value(),
                                               .chosen = whileOpen(chosen),
                                               .header = "选择区域"}));
}

void InspectionCarController::nextStep()
{
    const auto checked = [this, fzjg = fzjg_](const VehNsyyCheckStatusResultData &check) {
        if (integerValue(check.isValidated) != 0)
            open(make<CljyInfoViewController>(car(), fzjg));
        else
            makeToast(check.vehStatus);
    };
    BhCarManager::shared().checkInspection(car(), fzjg_, awaited(checked));
}
