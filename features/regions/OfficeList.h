#pragma once

#include "features/regions/DirectoryModel.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

/// Offices one below the other. A tap opens and closes one; its telephones and its place on the map have buttons.
class OfficeList : private TableSource
{
public:
    using Search = std::function<void(Answer<QList<DirectoryModel>> result)>;

    OfficeList(BaseViewController &screen, const QRectF &frame);

    /// What it finds takes the place of what an earlier one did.
    void search(Search search, const QString &activity = "加载中...");
    /// What was found until now is no answer to what is searched for next.
    void clear();
    /// See Paging.
    void onAnswer(Answer<Nothing> action) { offices_.onAnswer(std::move(action)); }
    const QList<DirectoryModel> &offices() const { return offices_.rows(); }

private:
    int numberOfSections() override { return int(offices().size()); }
    int numberOfRows(int) override { return 1; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &path) override;
    qreal headerHeight(int) override { return 20; }
    qreal footerHeight(int) override { return 0; }
    void didSelectRow(const IndexPath &path) override;

    BaseViewController &screen_;
    std::shared_ptr<TableView> table_;
    Search search_;
    PagedList<DirectoryModel> offices_;
};
