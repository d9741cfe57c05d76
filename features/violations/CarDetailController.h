#pragma once

#include "core/SessionRecords.h"
#include "features/violations/VehicleViolations.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

class CustomSegmentView;

/// All violations of one vehicle, and the ways to handle and to pay them.
class CarDetailController : public BaseViewController, private TableSource
{
public:
    explicit CarDetailController(const vehsData &car);

protected:
    void viewDidLoad() override;

private:
    int numberOfSections() override { return int(illegalArray_.rows().size()); }
    int numberOfRows(int) override { return 1; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &) override { return automatic; }
    qreal headerHeight(int) override { return 0; }
    qreal footerHeight(int) override { return 15; }
    void didSelectRow(const IndexPath &path) override;

    void addWays();
    void reloadTopViewUI(const QString &unhandled, const QString &points, const QString &unpaid);
    void showCounts(const MyVioResultModel &all);
    /// The rows and, whatever the filter, the counts.
    void reload();
    void loadData(const PagedList<IllegalManagerModel>::Page &page);
    void query(int state, Answer<MyVioResultModel> result);

    const vehsData carData_;
    std::shared_ptr<Label> unhandled_, unpaid_;
    std::shared_ptr<CustomSegmentView> textSelectionList_;
    std::shared_ptr<TableView> illegalView_;
    PagedList<IllegalManagerModel> illegalArray_;
    int wfzt_ = 0; // the state whose records show
    bool hasCounts_ = false;
};
