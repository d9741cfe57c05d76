#pragma once

#include "features/violations/HandlingRule.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

/// What can be handled of one vehicle, either in its own region or in all others, and what is selected of it.
class IllegalRecordTab : private TableSource
{
public:
    /// Loads at once, and tells the screen whenever rows or selection have changed.
    IllegalRecordTab(BaseViewController &screen, const QRectF &frame, const IllegalCarModel &car, bool isLocal,
                     std::function<void()> changed);

    const std::shared_ptr<TableView> &table() const { return table_; }
    bool isLocal() const { return isLocal_; }
    bool isEmpty() const { return records_.rows().isEmpty(); }
    const QList<IllegalRecordModel> &selected() const { return selected_; }
    int pointsLeft() const { return rule_.pointsLeft(selected_); }

    /// After violations were handled or paid: nothing is selected any more.
    void reload();
    void refreshIfOutdated() { records_.refreshIfOutdated(); }
    void clearSelection();

private:
    int numberOfRows(int) override { return int(records_.rows().size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    bool isSelected(const IllegalRecordModel &record) const;
    void toggle(const IllegalRecordModel &record);
    /// Why it can't join what is selected, or an empty text.
    QString refusal(const IllegalRecordModel &record) const;
    void select(const IllegalRecordModel &record);
    void offerOutlets(const IllegalRecordModel &record);
    void keepSelectable();
    void selectionChanged();

    BaseViewController &screen_;
    const IllegalCarModel car_;
    const bool isLocal_;
    const std::function<void()> changed_;
    const std::shared_ptr<TableView> table_;
    PagedList<IllegalRecordModel> records_;
    QList<IllegalRecordModel> selected_; // in the order of selection
    HandlingRule rule_;
    bool hasMore_ = false; // on pages that have not come
};
