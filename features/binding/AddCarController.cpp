#include "features/binding/AddCarController.h"

#include "features/binding/BindingManager.h"
#include "ui/Form.h"
#include "ui/PlateRows.h"

AddCarController::AddCarController(AfterBinding next) : next_(std::move(next)) {}

AddCarController::~AddCarController() = default;

void AddCarController::viewDidLoad()
{
    setTitle("绑定车辆");
    plate_ = std::make_unique<PlateRows>(SecurityAuth::shared().userinfo.userinfo.fzjg);
    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = plate_->rows()}});
    form->setSubmit("确定", [this] { bind(); });
}

void AddCarController::bind()
{
    endEditing();
    const BindVehicleParam vehicle{.hpzl = plate_->hpzl(), .hphm = plate_->hphm(), .fdjh = ""};
    if (vehicle.hphm.isEmpty())
        return makeToast("请输入车牌号码");
    BindingManager::shared().bindCar(vehicle, submitted([this] { next_(*this); }, "绑定中...", "绑定完成"));
}
