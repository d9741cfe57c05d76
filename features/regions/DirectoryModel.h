#pragma once

#include "core/Json.h"
#include "platform/Location.h"

/// An office, outlet or pick-up station, as each of the platform's lists has it.
struct ServiceMapData
{
    QString wddm, wdmc;     // its code and name
    QString lxdz, lxdh;     // address and telephones
    QString gzsjfw, ywfwms; // when it is open, and for what
    QString gps;            // longitude, comma, latitude
    QString distance;       // from the position that was sent, in kilometres
    QString fzjg, wdlxdm;
};
BOOST_DESCRIBE_STRUCT(ServiceMapData, (), (wddm, wdmc, lxdz, lxdh, gzsjfw, ywfwms, gps, distance, fzjg, wdlxdm))

/// A place to go to. Lists of places and the service map show it, whichever answer it comes from.
struct DirectoryModel
{
    QString code, name, address;
    QStringList phoneArr;
    QString workTime, service;
    std::optional<Coordinate> position;
    QString distince; // as the platform tells it; where it doesn't, see distanceText()
    bool isExpanded = false;

    static DirectoryModel of(const ServiceMapData &office);
};

QList<DirectoryModel> placesOf(const QList<ServiceMapData> &offices);

/// The place that "118.78,32.05" names, longitude first. A text without coordinates names none, and neither does 0,0.
std::optional<Coordinate> placeOf(const QString &gps);
/// The text that names a place so.
QString gpsOf(const Coordinate &place);

/// "1.50km", or why it can't be said.
QString distanceText(const std::optional<Coordinate> &phone, const std::optional<Coordinate> &place);

/// Stands before the numbers, and says so where there are none.
QString captionOfPhones(const DirectoryModel &place);
