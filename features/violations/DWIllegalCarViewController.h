#pragma once

#include "features/violations/IllegalRecords.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// Which vehicle's violations are to be handled.
class DWIllegalCarViewController : public BaseViewController, private TableSource
{
public:
    DWIllegalCarViewController() { setTitle("违法处理"); }

protected:
    void viewDidLoad() override;

private:
    struct Section
    {
        QString title;
        QList<IllegalCarModel> cars;
    };

    int numberOfSections() override { return int(sections_.size()); }
    int numberOfRows(int section) override { return int(sections_[section].cars.size()); }
    QString headerTitle(int section) override { return sections_[section].title; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    void loadIllegalData();

    std::shared_ptr<TableView> illegalcarTableView_;
    QList<Section> sections_;
};
