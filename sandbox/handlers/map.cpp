#include "sandbox/Drawings.h"
#include "sandbox/Ground.h"
#include "sandbox/Handler.h"
#include "sandbox/Routes.h"
#include "sandbox/World.h"

#include <QtCore/QLineF>

// The offices, the ground of the map, square by square, and the way for a car.
namespace sandbox {

static Answer square(Call &call)
{
    const auto number = [&](const char *field) { return call.text(field).toInt(); };
    const int level = number("z"), column = number("x"), row = number("y");
    if (level < 0 || level > 18 || qMin(column, row) < 0 || qMax(column, row) >= 1 << level)
        return Answer::refusal("E404404", "没有这一块地图");
    return Answer::file(png(drawGround(level, column, row, qBound(1, number("ratio"), 3))));
}

static Coordinate placeAt(const QString &text)
{
    return {text.section(',', 1, 1).toDouble(), text.section(',', 0, 0).toDouble()};
}

static QString gps(const Coordinate &place)
{
    return QString("%1,%2").arg(place.longitude, 0, 'f', 6).arg(place.latitude, 0, 'f', 6);
}

static QJsonObject step(const RoadStretch &stretch)
{
    QStringList points;
    for (const Coordinate &point : stretch.points)
        points << gps(point);
    // Two crossings may lie in one place: the way goes on from there.
    const Coordinate &from = stretch.points[0];
    const auto next =
        std::ranges::find_if(stretch.points, [&](const Coordinate &point) { return metresBetween(from, point) > 20; });
    const Coordinate &to = next == stretch.points.end() ? from : *next;
    const double east = (to.longitude - from.longitude) * std::cos(qDegreesToRadians(from.latitude));
    const double clockwise = qRadiansToDegrees(std::atan2(east, to.latitude - from.latitude));
    return {{"instruction", QString("沿%1行驶%2公里").arg(stretch.road).arg(stretch.metres() / 1000, 0, 'f', 1)},
            {"direction", (qRound(clockwise / 30) + 12) % 12},
            {"points", points.join(';')}};
}

static Answer route(Call &call)
{
    QJsonArray steps;
    for (const RoadStretch &stretch : findWay(placeAt(call.text("from")), placeAt(call.text("to"))))
        steps += step(stretch);
    return steps.isEmpty() ? nothingFound() : Answer(QJsonObject{{"steps", steps}});
}

static QJsonArray officesWith(const Call &call, const QString &business)
{
    const QString area = call.text("fzjg"), name = call.text("wdmc"), phone = call.text("gps");
    QJsonArray found;
    for (const Office &office : call.state<World>().offices) {
        if (office.office != area || !office.name.contains(name) ||
            !(business.isEmpty() || office.businesses.contains(business)))
            continue;
        QJsonObject record{{"wddm", office.code},    {"wdmc", office.name},    {"lxdz", office.address},
                           {"lxdh", office.phones},  {"gzsjfw", office.hours}, {"ywfwms", office.services},
                           {"gps", office.position}, {"fzjg", office.office}};
        if (placeAt(phone).latitude > 0 && !office.position.isEmpty())
            record["distance"] =
                QString::number(metresBetween(placeAt(phone), placeAt(office.position)) / 1000, 'f', 2);
        found += record;
    }
    return found;
}

static Answer offices(Call &call)
{
    return officesWith(call, call.text("ywfw"));
}

// Where plates and certificates are handed out.
static Answer plateStations(Call &call)
{
    return officesWith(call, "0903");
}

static Answer certificateStations(Call &call)
{
    return officesWith(call, "0902");
}

static const Handler handlers[] = {
    {"/map/placesiteList", offices, Access::Open}, {"/map/platesite", plateStations},
    {"/map/certsite", certificateStations},        {"map/tile", square, Access::Open},
    {"/map/drivingRoute", route, Access::Open},
};

} // namespace sandbox
