#include "features/vehicle_business/BookingRecords.h"

#include "ui/Text.h"

DirectoryModel CarCheckoutStation::place() const
{
    return {
        .code = jczbh, .name = jczmc, .address = dwdz, .phoneArr = phoneNumbers(rclxrlxdh), .position = placeOf(gps)};
}

CarCheckoutAppointmentModel::Status CarCheckoutAppointmentModel::status() const
{
    if (ZT == u"-1")
        return Status::Cancelled;
    if (ZT != u"1" && ZT != u"-2")
        return Status::Unknown;
    static const QMap<QString, Status> inspections{
        {"0", Status::Booked}, {"1", Status::Inspected}, {"2", Status::Inspected}, {"3", Status::Missed}};
    return inspections.value(JYBJ, Status::Unknown);
}

DirectoryModel CarCheckoutAppointmentModel::station() const
{
    return CarCheckoutStation{.jczmc = JCZMC, .dwdz = DWDZ, .rclxrlxdh = RCLXRLXDH, .gps = GPS}.place();
}
