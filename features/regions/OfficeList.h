#pragma once

#include "features/regions/DirectoryModel.h"
#include "platform/TableView.h"

class BaseViewController;

/// Offices one below the other. A tap opens and closes one; its telephones and its place on the map have buttons.
class OfficeList : private TableSource
{
public:
    OfficeList(BaseViewController &screen, const QRectF &frame);

    /// The answer to a search. Where it found none, the list says so.
    void show(const QList<DirectoryModel> &offices);
    void clear();
    const QList<DirectoryModel> &offices() const { return offices_; }
    const std::shared_ptr<TableView> &table() const { return table_; }

private:
    int numberOfSections() override { return int(offices_.size()); }
    int numberOfRows(int) override { return 1; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &path) override;
    qreal headerHeight(int) override { return 20; }
    qreal footerHeight(int) override { return 0; }
    void didSelectRow(const IndexPath &path) override;

    BaseViewController &screen_;
    std::shared_ptr<TableView> table_;
    QList<DirectoryModel> offices_;
};
