#pragma once

#include "features/exam_booking/ExamRecords.h"
#include "platform/TableView.h"

/// The sessions of one day, for an alert: any number can be chosen.
class YYChooseVew : public View, private TableSource
{
public:
    YYChooseVew(const QList<ksccData> &sessions, const QList<ksccData> &chosen);

    /// The chosen ones, in the order of the day.
    QList<ksccData> getSelectItemArr() const;

private:
    void addLegend(qreal height);

    int numberOfRows(int) override { return int(sessions_.size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    const QList<ksccData> sessions_;
    QSet<QString> chosen_; // their plans; two sites may each have a first session
    std::shared_ptr<TableView> table_;
};
