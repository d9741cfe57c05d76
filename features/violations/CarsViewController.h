#pragma once

#include "core/SessionRecords.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// Which vehicle's violations are to be looked up.
class CarsViewController : public BaseViewController, private TableSource
{
public:
    CarsViewController() { setTitle("我的违法"); }

protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override { return int(carDataArray_.size()); }
    QString headerTitle(int) override { return "请选择我绑定的机动车"; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    void addNote(const QRectF &frame);
    void reloadMyCar();

    std::shared_ptr<TableView> carTableView_;
    QList<std::shared_ptr<vehsData>> carDataArray_;
};
