// What the administration tells about inspections: where, when and for what vehicles, and the user's bookings.
#pragma once

#include "core/Json.h"
#include "core/SessionRecords.h"
#include "features/regions/DirectoryModel.h"

#include <QDate>

/// Where a vehicle may be inspected.
struct VehNsyyCheckBusinessData
{
    QMap<QString, QString> fzjglist; // the names of the areas, by their offices
    bool distSupport = false;        // the user may choose among them
};
BOOST_DESCRIBE_STRUCT(VehNsyyCheckBusinessData, (), (fzjglist, distSupport))

/// Whether it may be booked there.
struct VehNsyyCheckStatusResultData
{
    QString isValidated; // a number; 0: no
    QString vehStatus;   // why not
};
BOOST_DESCRIBE_STRUCT(VehNsyyCheckStatusResultData, (), (isValidated, vehStatus))

/// One of a list to choose from: its code and its name.
struct CheckoutTypeModel
{
    QString xh, dmz;
};
BOOST_DESCRIBE_STRUCT(CheckoutTypeModel, (), (xh, dmz))

/// A type of vehicle, with the drives and the attributes that go with it.
struct CheckoutVehicleType : CheckoutTypeModel
{
    QList<CheckoutTypeModel> qdlx, clsx;
};
BOOST_DESCRIBE_STRUCT(CheckoutVehicleType, (CheckoutTypeModel), (qdlx, clsx))

struct VehNsyyMainBusResultData
{
    QList<CheckoutVehicleType> cllx;
    QList<CheckoutTypeModel> rylx; // fuels
};
BOOST_DESCRIBE_STRUCT(VehNsyyMainBusResultData, (), (cllx, rylx))

struct CarCheckoutStation
{
    QString jczbh, jczmc; // its number and name
    QString dwdz, rclxrlxdh, gps;

    DirectoryModel place() const;
};
BOOST_DESCRIBE_STRUCT(CarCheckoutStation, (), (jczbh, jczmc, dwdz, rclxrlxdh, gps))

/// A day on which a station takes bookings.
struct CarCheckoutAppointmenDatetModel
{
    QString revTime; // "yyyy-MM-dd"
};
BOOST_DESCRIBE_STRUCT(CarCheckoutAppointmenDatetModel, (), (revTime))

struct CarCheckoutTimeInterval
{
    QString sdxh;           // its number
    QString ksjcsj, jsjcsj; // from, to
    int status = 0;         // how busy the station is then: 1 free to 4 full

    QString text() const { return ksjcsj + "-" + jsjcsj; }
    bool isFull() const { return status == 4; }
};
BOOST_DESCRIBE_STRUCT(CarCheckoutTimeInterval, (), (sdxh, ksjcsj, jsjcsj, status))

/// A booking on its way through the screens. Each hands on a copy with what was chosen there, so that nothing of an
/// earlier visit stays behind.
struct CarCheckoutSubmitModel
{
    vehsData car;
    QString fzjg;             // the office of the area where it is booked, which may be another than the vehicle's
    QString qdlx, clsx, rllx; // its drive, attribute and fuel
    DirectoryModel station;
    QDate day;
    CarCheckoutTimeInterval timeInterval;
};

/// One that the user has made.
struct CarCheckoutAppointmentModel
{
    QString XH, GXSJ1;    // its number, and when it was made
    QString HPHM;         // the vehicle
    QString YYRQ, YYSDSM; // the day and the time of it
    QString JCZMC, DWDZ, RCLXRLXDH, GPS;
    QString YYM;      // what the station wants to see
    QString FZJG;     // the office that has it
    QString ZT, JYBJ; // what became of the booking, and of the inspection

    enum class Status { Booked, Cancelled, Inspected, Missed, Unknown };
    Status status() const;
    DirectoryModel station() const;
};
BOOST_DESCRIBE_STRUCT(CarCheckoutAppointmentModel, (),
                      (XH, GXSJ1, HPHM, YYRQ, YYSDSM, JCZMC, DWDZ, RCLXRLXDH, GPS, YYM, FZJG, ZT, JYBJ))
