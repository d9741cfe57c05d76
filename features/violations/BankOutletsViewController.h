#pragma once

#include "features/regions/DirectoryModel.h"
#include "features/violations/violations.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// Places where violations are handled or fines paid, with how far they are.
class BankOutletsViewController : public BaseViewController, private TableSource
{
public:
    /// An empty office is the user's own.
    BankOutletsViewController(Outlets kind, const QString &fzjg);

protected:
    void viewDidLoad() override;

private:
    int numberOfSections() override { return int(outlets_.size()); }
    int numberOfRows(int) override { return 1; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &) override { return automatic; }
    qreal headerHeight(int) override { return 15; }
    qreal footerHeight(int) override { return 0; }

    void locatePhone();
    void loadData();
    void showMap();

    Outlets kind_;
    QString fzjg_;
    std::shared_ptr<TableView> table_;
    QList<DirectoryModel> outlets_;
    std::optional<Coordinate> phone_;
};
