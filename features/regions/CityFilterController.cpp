#include "features/regions/CityFilterController.h"

#include "features/regions/regions.h"
#include "platform/NavigationController.h"
#include "ui/FilterViewController.h"

static void closePanel()
{
    FilterViewController::sharedFilterController().dismissAnimated();
}

void CityFilterController::show(std::shared_ptr<CityFilterController> filter)
{
    FilterViewController::sharedFilterController().presentWithContentViewController(std::move(filter));
}

CityFilterController::CityFilterController(const QString &cityTitle, const QString &chooserTitle)
    : city_(make<ValueRow>(cityTitle)), chooserTitle_(chooserTitle)
{
    setTitle("筛选");
    navigationItem().left = {barButton("取消", [] { closePanel(); })};
    navigationItem().right = {barButton("确定", [this] {
        confirm();
        closePanel();
    })};
}

void CityFilterController::viewDidLoad()
{
    form_ = add<Form>(view()->bounds());
    city_->onChoose([this] {
        chooseRegion(*this, [this](const ProcityResultDataProvCity &region) { cityChosen(region); },
                     {.title = chooserTitle_});
    });
}
