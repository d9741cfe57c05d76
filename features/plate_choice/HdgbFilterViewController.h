#pragma once

#include "features/plate_choice/SegmentQuery.h"
#include "features/regions/CityFilterController.h"

/// The city, the office and the days whose segments are listed.
class HdgbFilterViewController : public CityFilterController
{
public:
    HdgbFilterViewController(SegmentQuery query, std::function<void(const SegmentQuery &)> filterConfirm);

protected:
    void viewDidLoad() override;
    void cityChosen(const ProcityResultDataProvCity &region) override;
    void confirm() override { filterConfirm_(query_); }

private:
    void chooseOffice();
    void chooseDates();
    void loadOffices();
    void showQuery();

    SegmentQuery query_;
    const std::function<void(const SegmentQuery &)> filterConfirm_;
    Newest offices_;
    std::shared_ptr<ValueRow> office_, dates_;
};
