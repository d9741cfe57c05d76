#pragma once

#include "features/exam_info/ExamPlanModel.h"
#include "features/regions/CityFilterController.h"

/// City, subject, site, days and licence class of the exam plans to list.
class PlanFilterController : public CityFilterController
{
public:
    using Confirmed = std::function<void(const ExamPlanModel &model)>;
    PlanFilterController(ExamPlanModel model, Confirmed confirmed);

protected:
    void viewDidLoad() override;
    void cityChosen(const ProcityResultDataProvCity &place) override;
    void confirm() override { confirmed_(planModel_); }

private:
    void showChoices();
    void chooseSubject();
    void chooseSite();
    void chooseDates();
    void chooseClass();

    ExamPlanModel planModel_;
    const Confirmed confirmed_;
    std::shared_ptr<ValueRow> subject_, site_, dates_, class_;
    std::shared_ptr<TitledRow> bookable_;
};
