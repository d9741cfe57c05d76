#pragma once

#include "features/vehicle_business/BookingRecords.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

class CustomSegmentView;

/// The inspections of a vehicle: booked, cancelled, done. The booked one shows the code that the station wants to see.
class CljyResultViewController : public BaseViewController, private TableSource
{
public:
    CljyResultViewController(vehsData car, const QString &fzjg);

protected:
    void viewDidLoad() override;

private:
    enum Row { Heading, Details, Code, Actions, RowCount };

    const CarCheckoutAppointmentModel &booking(int section) const { return bookings_.rows()[section]; }
    int numberOfSections() override { return int(bookings_.rows().size()); }
    int numberOfRows(int section) override;
    qreal heightForRow(const IndexPath &) override { return automatic; }
    qreal headerHeight(int) override { return 15; }
    qreal footerHeight(int) override { return 0; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;

    QList<CarCheckoutAppointmentModel> ofSegment(const QList<CarCheckoutAppointmentModel> &all) const;
    void loadQR(const CarCheckoutAppointmentModel &booking);
    void cancelResult(const CarCheckoutAppointmentModel &booking);

    const vehsData car_;
    const QString fzjg_;
    std::shared_ptr<CustomSegmentView> segments_;
    std::shared_ptr<TableView> tableView_;
    PagedList<CarCheckoutAppointmentModel> bookings_;
    QMap<QString, QImage> codes_; // by the numbers of the bookings
};
