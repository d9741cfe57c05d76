#include "features/vehicle_business/CljySuccessViewController.h"

#include "features/vehicle_business/CljyResultViewController.h"
#include "platform/NavigationController.h"
#include "ui/Business.h"
#include "ui/Form.h"
#include "ui/NotesRow.h"
#include "ui/SubmittedHeader.h"

CljySuccessViewController::CljySuccessViewController(vehsData car, const QString &fzjg)
    : car_(std::move(car)), fzjg_(fzjg)
{
    setTitle("检验预约");
}

void CljySuccessViewController::back()
{
    returnToBusinesses(*navigationController());
}

void CljySuccessViewController::viewDidLoad()
{
    const BusinessNotesModel notes{
        .fzjg = fzjg_, .gnid = businessOf(BusinessStyle::InspectionBooking).gnid, .tzlx = "2"};
    const auto form = add<Form>(view()->bounds());
    form->setHeader(make<SubmittedHeader>(form->width(), "您已成功办理机动车检验预约业务"));
    form->setSections({{.rows = {make<NotesRow>(*this, notes, "1")}}});
    form->setSubmit("预约结果", [this] { open(make<CljyResultViewController>(car_, fzjg_)); });
}
