#pragma once

#include "features/exam_info/PublicationManager.h"
#include "features/regions/CityFilterController.h"

/// The city whose publications are listed, and of sites the subject.
class ProvinceCityFilterViewController : public CityFilterController
{
public:
    using Confirmed = std::function<void(const ExamInfoPublishParam &param)>;
    ProvinceCityFilterViewController(ExamInfoPublishParam param, bool hasSubject, Confirmed confirmed);

protected:
    void viewDidLoad() override;
    void cityChosen(const ProcityResultDataProvCity &place) override;
    void confirm() override { confirmed_(examParam_); }

private:
    void chooseSubject();
    void showChoices();

    ExamInfoPublishParam examParam_;
    const bool hasSubject_;
    const Confirmed confirmed_;
    std::shared_ptr<ValueRow> subject_;
};
