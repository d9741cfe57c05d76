// What an application for a business of the licence gathers on its way from screen to screen.
#pragma once

#include "features/delivery/delivery.h"
#include "ui/BusinessStyle.h"

/// The licence as its businesses show it.
struct DriverModel
{
    QString sfzmhm; // its number
    QString xm;     // its holder
    QString yxqz;   // valid until
    QString zjcx;   // the permitted classes, one after the other: "A2D"
    QString fzjg;   // the issuing office, which deals with all of this
};
BOOST_DESCRIBE_STRUCT(DriverModel, (), (sfzmhm, xm, yxqz, zjcx, fzjg))

/// What renewals and extensions have in common. The platform's check of whether the business may begin fills it.
struct LicenceBusiness
{
    BusinessStyle businessStyle = {};
    QString ywmc; // what the platform calls the business
    DriverModel drv;
};
BOOST_DESCRIBE_STRUCT(LicenceBusiness, (), (ywmc, drv))

/// A new licence in place of one that expires, is lost or damaged, or permits more than the holder's age does.
struct BhDrverModel : LicenceBusiness
{
    QString gbf;      // its price in yuan
    QString hzywsfzq; // "1": it can also be picked up

    // Only for the holder's age:
    QString zjcx2; // the classes that he has to give up
    QString xzjcx; // those that the new licence permits, beginning with the one in their place
    QString hz;    // "2": that one is "F"; else he chooses it

    Delivery delivery;
};
BOOST_DESCRIBE_STRUCT(BhDrverModel, (LicenceBusiness), (gbf, hzywsfzq, zjcx2, xzjcx, hz))

struct DelayReasonModel
{
    QString yqyyKey, yqyyValue;
};
BOOST_DESCRIBE_STRUCT(DelayReasonModel, (), (yqyyKey, yqyyValue))

/// More time for a renewal, a review or a health certificate.
struct DelayModel : LicenceBusiness
{
    QList<DelayReasonModel> appyqyy; // the reasons to choose from; the last one is told in the holder's own words

    DelayReasonModel delayReason;
    QString otherReason;     // his own words, null with any other reason
    QByteArray delayImgData; // the photo that proves it
};
BOOST_DESCRIBE_STRUCT(DelayModel, (LicenceBusiness), (appyqyy))

/// A photo for the licence that was sent in.
struct checkDriveflowsResult
{
    QString wwlsh, sqsj, ywzt; // serial number, time, state
};
BOOST_DESCRIBE_STRUCT(checkDriveflowsResult, (), (wwlsh, sqsj, ywzt))

struct checkDrivedataResult
{
    QString canDo; // "1": he has signed at the office, and may send a photo
    QString xm, zt;
    QList<checkDriveflowsResult> flows; // the current one first
};
BOOST_DESCRIBE_STRUCT(checkDrivedataResult, (), (canDo, xm, zt, flows))
