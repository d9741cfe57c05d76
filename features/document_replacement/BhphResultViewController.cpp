#include "features/document_replacement/BhphResultViewController.h"

#include "ui/FormRows.h"

BhphResultViewController::BhphResultViewController(BhphSubmitModel application) : application_(std::move(application))
{
    setTitle(application_.submittedName() + "申请记录");
}

void BhphResultViewController::viewDidLoad()
{
    const vehsData &car = application_.car;
    bill_ = std::make_unique<DeliveryBill>(*this, application_.deliveryQuestion(), application_.kind.gnid,
                                           application_.fee(), application_.items());
    std::vector<FormSection> sections = bill_->sections();
    sections.insert(sections.begin(),
                    {.rows = {make<ValueRow>("所有人", car.syr), make<ValueRow>("号牌类型", car.hpzlStr),
                              make<ValueRow>("号牌号码", car.hphm), make<ValueRow>("业务申请", application_.name())}});
    add<Form>(view()->bounds())->setSections(std::move(sections));
}
