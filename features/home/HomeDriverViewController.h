#pragma once

#include "core/SessionRecords.h"
#include "features/violations/violations.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

class LicenceSummary;

/// The home page's licence: its points, and what is to be done for it.
class HomeDriverViewController : public BaseViewController, private TableSource
{
public:
    void back() override;

protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override;
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    void reloadMyDriver();
    void loadMyData();
    void makeTheNotiView();
    void showDetail();

    std::shared_ptr<LicenceSummary> summary_;
    std::shared_ptr<Label> updateLabel_;
    std::shared_ptr<TableView> scoreView_;
    std::shared_ptr<drvsData> driverData_;
    QList<DriveLicenseVioResult> illegalArray_;
};
