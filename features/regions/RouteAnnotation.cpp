#include "features/regions/RouteAnnotation.h"

#include "features/regions/MapCallout.h"
#include "ui/Images.h"

namespace {

QImage pictureOf(const RouteAnnotation &annotation)
{
    static const QStringList names = {"l_start",       "l_end",          "icon_nav_bus",
                                      "icon_nav_rail", "icon_direction", "icon_nav_waypoint"};
    QImage picture = Image::named(names[annotation.type]).pixels();
    if (annotation.degree == 0)
        return picture;
    const qreal fine = picture.devicePixelRatio();
    picture.setDevicePixelRatio(1);
    picture = imageRotatedByDegrees(picture, annotation.degree);
    picture.setDevicePixelRatio(fine);
    return picture;
}

} // namespace

QList<RouteAnnotation> routeAnnotations(const DrivingRoute &route)
{
    using Type = RouteAnnotation::Type;
    QList<RouteAnnotation> annotations;
    for (const auto &[place, name] : route.wayPoints)
        annotations.append({place, name, Type::Waypoint});
    for (const RouteStep &step : route.steps)
        annotations.append({step.entrance, step.instruction, Type::RouteNode, step.direction * 30});
    if (!route.steps.isEmpty())
        annotations << RouteAnnotation{route.starting, "起点", Type::Start}
                    << RouteAnnotation{route.terminal, "终点", Type::End};
    return annotations;
}

std::vector<MapMarker> routeMarkers(const DrivingRoute &route)
{
    std::vector<MapMarker> markers;
    for (const RouteAnnotation &annotation : routeAnnotations(route))
        markers.push_back({.place = annotation.coordinate,
                           .picture = pictureOf(annotation),
                           .stands = annotation.type <= RouteAnnotation::End,
                           .callout = [title = annotation.title] { return make<MapCallout>(title); }});
    return markers;
}
