// A booking in the list, and where it is cancelled.
#pragma once

#include "features/vehicle_business/BookingRecords.h"
#include "ui/LinesRow.h"

/// When it was made, and what has become of it.
class BookingStatusRow : public TableCell
{
public:
    BookingStatusRow();
    void setBooking(const CarCheckoutAppointmentModel &booking);
};

std::vector<CaptionedLine> linesOf(const CarCheckoutAppointmentModel &booking);
