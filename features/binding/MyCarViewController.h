#pragma once

#include "core/SessionRecords.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// The personal centre's list of bound vehicles. Pushing a card to the left offers to unbind it.
class MyCarViewController : public BaseViewController, private TableSource
{
public:
    void back() override;

protected:
    void viewDidLoad() override;

private:
    int numberOfSections() override { return int(carDataArray_.size()); }
    int numberOfRows(int) override { return 1; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &) override { return automatic; }
    qreal headerHeight(int) override { return 1; }
    qreal footerHeight(int) override { return 15; }
    bool canDelete(const IndexPath &) override { return true; }
    void prepareDeleteButton(Button &button, const IndexPath &path) override;
    void didDelete(const IndexPath &path) override;

    void reloadMyCar();
    void showCars();
    void unbind(const vehsData &car);

    std::shared_ptr<TableView> carTableView_;
    QList<std::shared_ptr<vehsData>> carDataArray_;
};
