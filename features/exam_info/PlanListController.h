#pragma once

#include "features/exam_info/ExamPlanModel.h"
#include "features/exam_info/ListFilter.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

/// The exams that a city plans: how many may come to which site on which day, and how many want to.
class PlanListController : public BaseViewController, private TableSource
{
public:
    explicit PlanListController(bool isYd);

protected:
    void viewDidLoad() override;

private:
    using Plans = PagedList<YygetKsgbListResultData>;

    int numberOfRows(int) override { return int(plans_.rows().size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    void ask(const Plans::Page &page);
    void askPlans(const Plans::Page &page, const ExamPlanModel &model);
    void openFilter();

    ListFilter<ExamPlanModel> filter_;
    Plans plans_;
    std::shared_ptr<TableView> table_;
};
