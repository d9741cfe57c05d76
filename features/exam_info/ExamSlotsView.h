#pragma once

#include "features/exam_info/ExamPlanManager.h"
#include "platform/TableView.h"

/// "32/40": how many want to come, and how many may.
QString applicantsOf(const auto &plan)
{
    const auto figure = [](const QString &count) { return isValid(count) ? count : QString("0"); };
    return figure(plan.yyrs) + '/' + figure(plan.ksrs);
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
