#pragma once

#include "features/exam_info/ExamPlanManager.h"
#include "platform/TableView.h"
#include "ui/Text.h"

/// "32/40": how many want to come, and how many may.
QString applicantsOf(const auto &plan)
{
    return validOr(plan.yyrs, "0") + '/' + validOr(plan.ksrs, "0");
}

/// The exams of one day at one site, for an alert.
class ExamSlotsView : public View, private TableSource
{
public:
    explicit ExamSlotsView(const YygetKsgbListResultData &plan);

private:
    int numberOfRows(int) override { return int(slots_.size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;

    const QList<YygetKsgbListResultccs> slots_;
    std::shared_ptr<TableView> table_;
};
