#include "features/regions/DirectoryModel.h"

#include "ui/Text.h"

DirectoryModel DirectoryModel::of(const ServiceMapData &office)
{
    return {.code = office.wddm,
            .name = office.wdmc,
            .address = office.lxdz,
            .phoneArr = phoneNumbers(office.lxdh, " /\n，"),
            .workTime = office.gzsjfw,
            .service = office.ywfwms,
            .position = placeOf(office.gps),
            .distince = office.distance};
}

QList<DirectoryModel> placesOf(const QList<ServiceMapData> &offices)
{
    QList<DirectoryModel> places;
    std::ranges::transform(offices, std::back_inserter(places), DirectoryModel::of);
    return places;
}

std::optional<Coordinate> placeOf(const QString &gps)
{
    const QStringList parts = gps.split(',');
    const Coordinate place{parts.value(1).toDouble(), parts.value(0).toDouble()};
    // All that the platform knows lies north of the equator and east of Greenwich.
    const bool isPlace = place.latitude > 0 && place.latitude <= 90 && place.longitude > 0 && place.longitude <= 180;
    return isPlace ? std::optional(place) : std::nullopt;
}

QString gpsOf(const Coordinate &place)
{
    return QString::asprintf("%.6f,%.6f", place.longitude, place.latitude);
}

QString distanceText(const std::optional<Coordinate> &phone, const std::optional<Coordinate> &place)
{
    if (!phone)
        return "定位失败";
    return place ? QString("%1km").arg(metresBetween(*phone, *place) / 1000, 0, 'f', 2) : "未知";
}

QString captionOfPhones(const DirectoryModel &place)
{
    return place.phoneArr.isEmpty() ? "电话：暂无" : "电话：";
}
