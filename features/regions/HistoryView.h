#pragma once

#include "platform/TableView.h"

/// What was searched for before, the oldest first, and a way to forget it.
class HistoryView : public View, private TableSource
{
public:
    explicit HistoryView(const QRectF &frame);

    void onSelect(std::function<void(const QString &keyWord)> action) { select_ = std::move(action); }

    static QStringList records();
    /// Each stands there once, where it came first.
    static void remember(const QString &keyWord);

private:
    int numberOfRows(int) override { return int(historyRecords_.size()) + 2; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    QStringList historyRecords_ = records();
    std::shared_ptr<TableView> historyTableView_;
    std::function<void(const QString &)> select_;
};
