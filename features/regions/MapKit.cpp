#include "core/BaseManager.h"
#include "features/regions/DirectoryModel.h"
#include "features/regions/regions.h"
#include "platform/MapView.h"
#include "platform/Preferences.h"
#include "platform/Route.h"

namespace {

struct GeocodeParam
{
    double latitude, longitude;
};
BOOST_DESCRIBE_STRUCT(GeocodeParam, (), (latitude, longitude))

struct GeocodeResultData
{
    QString province, city, address;
};
BOOST_DESCRIBE_STRUCT(GeocodeResultData, (), (province, city, address))

struct GeocodeService : Service<"/map/reverseGeocode", GeocodeResultData, Host::National>
{
    static constexpr bool needsData = true;
};

GeocodeError errorOf(int codeIndex)
{
    switch (codeIndex) {
    case ResultCodeList::Success:
        return GeocodeError::None;
    case ResultCodeList::NoData:
        return GeocodeError::NothingFound;
    default:
        return GeocodeError::Unknown;
    }
}

bool askPlatform(const Coordinate &place, AddressReply reply)
{
    const auto answered = [place, reply = std::move(reply)](const Reply<GeocodeResultData> &found) {
        const auto &[province, city, address] = found.data;
        reply({province, city, place, address}, errorOf(found.codeIndex));
    };
    request<GeocodeService>(GeocodeParam{place.latitude, place.longitude}, Ticket{.encType = Ticket::deviceKeys},
                            answered);
    return true;
}

struct RouteParam
{
    QString from, to; // as placeOf() reads them
};
BOOST_DESCRIBE_STRUCT(RouteParam, (), (from, to))

struct RouteStepData
{
    QString instruction, points; // the latter parted by ";"
    int direction = 0;
};
BOOST_DESCRIBE_STRUCT(RouteStepData, (), (instruction, points, direction))

struct RouteStopData
{
    QString name, gps;
};
BOOST_DESCRIBE_STRUCT(RouteStopData, (), (name, gps))

struct RouteData
{
    QList<RouteStepData> steps;
    QList<RouteStopData> wayPoints;
};
BOOST_DESCRIBE_STRUCT(RouteData, (), (steps, wayPoints))

struct RouteService : Service<"/map/drivingRoute", RouteData, Host::National>
{
};

std::optional<DrivingRoute> routeOf(const RouteData &data)
{
    DrivingRoute route;
    for (const auto &[instruction, points, direction] : data.steps) {
        RouteStep step{.instruction = instruction, .direction = direction};
        for (const QString &point : points.split(';'))
            if (const auto place = placeOf(point))
                step.points.append(*place);
        if (step.points.isEmpty())
            continue;
        step.entrance = step.points.first();
        route.steps.append(step);
    }
    for (const auto &[name, gps] : data.wayPoints)
        if (const auto place = placeOf(gps))
            route.wayPoints.append({*place, name});
    if (route.steps.isEmpty())
        return std::nullopt;
    route.starting = route.steps.first().entrance;
    route.terminal = route.steps.last().points.last();
    return route;
}

void askForRoute(const Coordinate &from, const Coordinate &to, const RouteReply &reply)
{
    request<RouteService>(RouteParam{gpsOf(from), gpsOf(to)}, Ticket{.encType = Ticket::deviceKeys},
                          [reply](const Reply<RouteData> &found) { reply(routeOf(found.data)); });
}

/// The setting "map", or QIRO_MAP in the environment, may name another ground than the platform's.
QString tileAddress(const MapTile &tile, int pixelsPerPoint)
{
    QString address = qEnvironmentVariable("QIRO_MAP", Preferences::shared().value("map").toString());
    if (!isValid(address))
        address = SecurityAuth::shared().nationalUrl() + "map/tile?z={z}&x={x}&y={y}&ratio={ratio}";
    for (const auto &[name, value] :
         {std::pair{"{z}", tile.level}, {"{x}", tile.column}, {"{y}", tile.row}, {"{ratio}", pixelsPerPoint}})
        address.replace(name, QString::number(value));
    return address;
}

} // namespace

void startMapKit()
{
    setGeocodeProvider(askPlatform);
    setRouteProvider(askForRoute);
    setMapTiles(tileAddress);
}
