#pragma once

#include "features/regions/RegionManager.h"
#include "features/regions/regions.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// One level of the region chooser: a list of regions, of which one is picked.
class RegionListController : public BaseViewController, public TableSource
{
public:
    int numberOfRows(int section) override;
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

protected:
    using Chooser = std::shared_ptr<const RegionChooser>;
    using Regions = QList<ProcityResultData>;

    explicit RegionListController(Chooser chooser, Regions regions = {});
    void viewDidLoad() override;

    virtual void picked(const ProcityResultData &region) = 0;
    /// Asks for the parts of a region. One without any is chosen itself.
    void openRegion(const ProcityResultData &region);
    /// The list of the parts. The last level has none.
    virtual std::shared_ptr<ViewController> nextLevel(const ProcityResultData &, const Regions &) { return nullptr; }
    /// A region without an office or a server isn't open yet: says so, and the choice goes on.
    void choose(const ProcityResultDataProvCity &region);
    /// Goes back to the screen that opened the chooser.
    void close();

    const Chooser chooser_;
    Regions regions_;
    std::shared_ptr<TableView> table_;
};
