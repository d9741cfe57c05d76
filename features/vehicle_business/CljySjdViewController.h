#pragma once

#include "features/vehicle_business/BookingRecords.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

/// The hours of the chosen day, and how busy the station is then.
class CljySjdViewController : public BaseViewController, private TableSource
{
public:
    explicit CljySjdViewController(CarCheckoutSubmitModel booking);

protected:
    void viewDidLoad() override;

private:
    enum Section { Facts, Hours, SectionCount };

    int numberOfSections() override { return isLoaded_ ? SectionCount : 0; }
    int numberOfRows(int section) override { return section == Facts ? 2 : int(slots_.rows().size()) + 1; }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    qreal headerHeight(int section) override { return section == Facts ? 15 : 44; }
    qreal footerHeight(int) override { return 0; }
    std::shared_ptr<View> headerView(int section) override;
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    std::shared_ptr<TableCell> fact(int row);
    std::shared_ptr<TableCell> heading();
    std::shared_ptr<TableCell> slot(const CarCheckoutTimeInterval &slot);
    /// Not an hour that has filled up since.
    bool isChosen(const CarCheckoutTimeInterval &slot) const
    {
        return submitModel_.timeInterval.sdxh == slot.sdxh && !slot.isFull();
    }
    void nextStep();

    CarCheckoutSubmitModel submitModel_;
    PagedList<CarCheckoutTimeInterval> slots_;
    bool isLoaded_ = false; // until then the list has room for what went wrong
    std::shared_ptr<TableView> tableView_;
};
