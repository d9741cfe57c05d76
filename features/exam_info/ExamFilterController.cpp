#include "features/exam_info/ExamFilterController.h"

#include "platform/NavigationController.h"
#include "ui/FilterViewController.h"

static void closePanel()
{
    FilterViewController::sharedFilterController().dismissAnimated();
}

ExamFilterController::ExamFilterController()
{
    setTitle("筛选");
    navigationItem().left = {barButton("取消", [] { closePanel(); })};
    navigationItem().right = {barButton("确定", [this] {
        confirm();
        closePanel();
    })};
}

void ExamFilterController::viewDidLoad()
{
    form_ = add<Form>(view()->bounds());
    city_ = make<ValueRow>("所在城市");
    city_->onChoose([this] { chooseExamPlace(*this, [this](const ExamPlace &place) { cityChosen(place); }); });
}
