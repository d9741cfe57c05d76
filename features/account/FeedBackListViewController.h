#pragma once

#include "features/account/FeedbackRecords.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

/// The user's feedback so far.
class FeedBackListViewController : public BaseViewController, private TableSource
{
public:
    FeedBackListViewController();
    /// To the settings, past the forms that were sent from here.
    void back() override;

protected:
    void viewDidLoad() override;

private:
    int numberOfSections() override { return int(feedback_.rows().size()); }
    int numberOfRows(int) override { return 1; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &) override { return automatic; }
    qreal headerHeight(int) override { return 0; }
    qreal footerHeight(int) override { return 5; }

    std::shared_ptr<TableView> table_;
    PagedList<FeedbackListData> feedback_;
};
