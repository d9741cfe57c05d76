#pragma once

#include "core/SessionRecords.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

class HomeIllegalsView;

/// The home page's vehicles: each with its inspection, its scrapping and its states.
class HomeCarViewController : public BaseViewController, private TableSource
{
protected:
    void viewDidLoad() override;

private:
    enum class Row { Plate, Inspection, Scrapping, States, ValidUntil };
    static std::vector<Row> rowsOf(const vehsData &car);

    int numberOfSections() override { return int(carDataArray_.size()); }
    int numberOfRows(int section) override { return int(rowsOf(*carDataArray_[section]).size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &path) override;
    qreal headerHeight(int) override { return 0; }
    qreal footerHeight(int) override { return 15; }
    void didSelectRow(const IndexPath &path) override;

    void reloadHomeCar();
    void advise(const vehsData &car, Row row);

    std::shared_ptr<HomeIllegalsView> summary_;
    std::shared_ptr<TableView> carView_;
    QList<std::shared_ptr<vehsData>> carDataArray_;
};
