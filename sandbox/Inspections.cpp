#include "sandbox/Inspections.h"

namespace sandbox {

Inspections::Inspections()
    : stations{
          {"3201011", "安达机动车检测站", "江宁区将军大道66号", "025-52121188\n13605170000", "118.8402,31.9310"},
          {"3201012", "安达机动车检测站", "浦口区浦珠北路148号", "025-58851212", "118.7003,32.0915"},
          {"3201013", "栖霞机动车检测站", "栖霞区尧佳路6号", "025-85560033", {}},
          {"3205011", "苏州新区机动车检测站", "高新区金枫路233号", "0512-66161166", "120.5352,31.3005", "苏E"},
      }
{
    const QString plate = "苏A8Q66D";
    book({plate, "3201011", day(-677), 10, InspectionBooking::Inspected, day(-690) + " 20:15:00"});
    book({plate, "3201013", day(-310), 14, InspectionBooking::Cancelled, day(-320) + " 08:40:00"});
}

const InspectionStation *Inspections::station(const QString &number) const
{
    const auto found = std::ranges::find(stations, number, &InspectionStation::number);
    return found == stations.end() ? nullptr : &*found;
}

void Inspections::book(InspectionBooking booking)
{
    if (booking.madeAt.isEmpty())
        booking.madeAt = timestamp();
    booking.number = "3201" + serial(int(bookings.size()) + 1, 8);
    bookings.prepend(booking);
}

InspectionBooking *Inspections::bookingOf(const QString &plate)
{
    const auto isIt = [&](const InspectionBooking &booking) {
        return booking.plate == plate && booking.state == InspectionBooking::Booked;
    };
    const auto found = std::ranges::find_if(bookings, isIt);
    return found == bookings.end() ? nullptr : &*found;
}

int Inspections::load(const QString &station, const QString &day, int hour) const
{
    static constexpr int usual[] = {3, 4, 2, 1, 1, 2, 3, 4};
    const auto comesThen = [&](const InspectionBooking &booking) {
        return booking.station == station && booking.day == day && booking.hour == hour &&
               booking.state == InspectionBooking::Booked;
    };
    return qMin(4, usual[hour - firstHour] + int(std::ranges::count_if(bookings, comesThen)));
}

bool Inspections::isOpen(const QString &day)
{
    return QDate::fromString(day, "yyyy-MM-dd").dayOfWeek() != Qt::Sunday;
}

} // namespace sandbox
