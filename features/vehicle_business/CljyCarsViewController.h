#pragma once

#include "core/SessionRecords.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// Where every business of a vehicle begins: the user's vehicles, to choose one. The server says whether it is open to
/// that.
class CljyCarsViewController : public BaseViewController, private TableSource
{
public:
    CljyCarsViewController(BusinessStyle style, const QString &title);
    bool beginsBusinesses() const override { return true; }

protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override { return int(carDataArray_.size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<View> headerView(int section) override;
    qreal headerHeight(int) override { return 40; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    void reloadHomeCar();
    void checkOut(const vehsData &car);
    void bookInspection(const vehsData &car);
    void replaceDocument(const vehsData &car);

    std::shared_ptr<TableView> carTableView_;
    QList<std::shared_ptr<vehsData>> carDataArray_;
};
