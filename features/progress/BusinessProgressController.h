#pragma once

#include "features/progress/ProgressRecords.h"
#include "features/regions/regions.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

class UIAccessoryLabel;

/// The user's applications at an office: his own, or another one that he chooses.
class BusinessProgressController : public BaseViewController, private TableSource
{
public:
    BusinessProgressController() { setTitle("网办进度"); }

protected:
    void viewDidLoad() override;

private:
    using Rows = PagedList<GetProcessResultDataPro>;

    int numberOfRows(int) override { return int(rows_.rows().size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    std::shared_ptr<View> placeRow();
    void choosePlace();
    void setPlace(const ProcityResultDataProvCity &place);
    void showCached();
    void ask(const Rows::Page &page);

    /// The rows are those of `shown_`. While another place is asked for, that is the chosen one.
    ProcityResultDataProvCity chosen_ = ownRegion(), shown_ = chosen_;
    std::shared_ptr<UIAccessoryLabel> placeName_;
    std::shared_ptr<TableView> table_;
    Rows rows_;
    Newest lists_;
};
