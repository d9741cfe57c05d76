#include "features/document_replacement/BhphResultViewController.h"

#include "ui/FormRows.h"

BhphResultViewController::BhphResultViewController(BhphSubmitModel application, std::vector<DeliveredItem> items)
    : application_(std::move(application)), items_(std::move(items))
{
    setTitle(application_.submittedName() + "申请记录");
}

void BhphResultViewController::viewDidLoad()
{
    const vehsData &car = application_.car;
    std::vector<FormSection> sections{
        {.rows = {make<ValueRow>("所有人", car.syr), make<ValueRow>("号牌类型", car.hpzlStr),
                  make<ValueRow>("号牌号码", car.hphm), make<ValueRow>("业务申请", application_.name())}}};
    std::ranges::transform(items_, std::back_inserter(sections), deliverySection);
    add<Form>(view()->bounds())->setSections(std::move(sections));
}
