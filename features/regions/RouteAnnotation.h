#pragma once

#include "platform/MapView.h"
#include "platform/Route.h"

/// A point of a driving route on the map.
struct RouteAnnotation
{
    enum Type { Start, End, BusStop, RailStation, RouteNode, Waypoint };

    Coordinate coordinate;
    QString title;
    Type type = Start;
    int degree = 0; // by which its arrow is turned
};

/// Where it begins and ends, each turn and each stop.
QList<RouteAnnotation> routeAnnotations(const DrivingRoute &route);
std::vector<MapMarker> routeMarkers(const DrivingRoute &route);
