#pragma once

#include "features/plate_choice/SegmentQuery.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

/// The segments of numbers that an office has released.
class HdgbViewController : public BaseViewController, private TableSource
{
public:
    HdgbViewController();

protected:
    void viewDidLoad() override;

private:
    using Segments = PagedList<AppvehxhGetHdListResulthds>;

    int numberOfRows(int) override { return int(segments_.rows().size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    std::shared_ptr<View> headerView(int) override;
    qreal headerHeight(int) override { return 44; }
    qreal footerHeight(int) override { return 1; }

    void ask(const Segments::Page &page);
    void showDescription(const QString &hdms);
    void filterMe();

    std::shared_ptr<SegmentQuery> query_;
    Segments segments_;
    std::shared_ptr<TableView> tableView_;
};
