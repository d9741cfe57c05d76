#include "features/vehicle_business/ConfirmCarInfoViewController.h"

#include "ui/Business.h"
#include "ui/Form.h"
#include "ui/FormRows.h"

ConfirmCarInfoViewController::ConfirmCarInfoViewController(vehsData car, Next next)
    : car_(std::move(car)), next_(std::move(next))
{
    setTitle("确认车辆信息");
}

void ConfirmCarInfoViewController::back()
{
    returnToBusinesses(*navigationController());
}

void ConfirmCarInfoViewController::viewDidLoad()
{
    form_ = add<Form>(view()->bounds());
    form_->setSections({{.rows = rows()}});
    form_->setSubmit("下一步", [this] { next_(*this); });
}

void ConfirmCarInfoViewController::update()
{
    form_->update();
}

std::vector<std::shared_ptr<TableCell>> ConfirmCarInfoViewController::rows()
{
    return {make<ValueRow>("所有人", car_.syr), make<ValueRow>("号牌种类", car_.hpzlStr),
            make<ValueRow>("号牌号码", car_.hphm), make<ValueRow>("机动车状态", car_.ztStr)};
}
