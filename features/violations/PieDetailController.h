#pragma once

#include "features/violations/VehicleViolations.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

/// The violations of one class in a vehicle's year.
class PieDetailController : public BaseViewController, private TableSource
{
public:
    PieDetailController(const QString &title, const ViostaDetailParam &param);

protected:
    void viewDidLoad() override;

private:
    int numberOfSections() override { return int(resultData_.rows().size()); }
    int numberOfRows(int) override { return 1; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &) override { return automatic; }
    qreal headerHeight(int) override { return 15; }
    qreal footerHeight(int) override { return 0; }

    const ViostaDetailParam paramModel_;
    std::shared_ptr<TableView> table_;
    PagedList<ViostaDetailResultData> resultData_;
};
