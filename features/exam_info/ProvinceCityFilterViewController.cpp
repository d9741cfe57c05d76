#include "features/exam_info/ProvinceCityFilterViewController.h"

#include "ui/ChoiceListController.h"

ProvinceCityFilterViewController::ProvinceCityFilterViewController(ExamInfoPublishParam param, bool hasSubject,
                                                                   Confirmed confirmed)
    : CityFilterController("所在城市", "选择省份"), examParam_(std::move(param)), hasSubject_(hasSubject),
      confirmed_(std::move(confirmed))
{
}

void ProvinceCityFilterViewController::viewDidLoad()
{
    CityFilterController::viewDidLoad();
    subject_ = make<ValueRow>("考试科目");
    subject_->onChoose([this] { chooseSubject(); });
    showChoices();
}

void ProvinceCityFilterViewController::showChoices()
{
    city_->setValue(examParam_.place.csmc);
    subject_->setValue(examSubjects()[examParam_.subject]);
    std::vector<std::shared_ptr<TableCell>> rows = {city_};
    if (hasSubject_)
        rows.push_back(subject_);
    form_->setSections({{.rows = rows}});
}

void ProvinceCityFilterViewController::cityChosen(const ProcityResultDataProvCity &place)
{
    examParam_.place = place;
    showChoices();
}

void ProvinceCityFilterViewController::chooseSubject()
{
    open(make<ChoiceListController>(ChoiceList{
        .title = "考试科目", .texts = examSubjects(), .current = subject_->value(), .chosen = [this](int index) {
            examParam_.subject = index;
            showChoices();
        }}));
}
