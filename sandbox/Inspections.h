#pragma once

#include "sandbox/World.h"

// Where vehicles are inspected, and who comes when.
namespace sandbox {

struct InspectionStation
{
    QString number, name, address, phones;
    QString position; // "longitude,latitude", or empty
    QString office = "苏A";
};

struct InspectionBooking
{
    enum State { Booked, Cancelled, Inspected, Missed };

    QString plate, station; // the station's number
    QString day;
    int hour = 0; // its first
    State state = Booked;
    QString madeAt = {}, number = {};
};

struct Inspections
{
    Inspections();

    QList<InspectionStation> stations; // two have the same name, one has no position
    QList<InspectionBooking> bookings; // the newest first

    const InspectionStation *station(const QString &number) const;
    void book(InspectionBooking booking);
    // The one that the vehicle is still expected with.
    InspectionBooking *bookingOf(const QString &plate);

    static constexpr int firstHour = 9, lastHour = 16;
    // From 1, free, to 4, full.
    int load(const QString &station, const QString &day, int hour) const;
    // The station is closed on Sundays.
    static bool isOpen(const QString &day);
};

} // namespace sandbox
