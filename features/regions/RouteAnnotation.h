#pragma once

#include "platform/Location.h"

#include <QString>

/// A point of a driving route on the map.
struct RouteAnnotation
{
    enum Type { Start, End, BusStop, RailStation, RouteNode, Waypoint };

    Coordinate coordinate;
    QString title;
    Type type = Start;
    int degree = 0; // by which its arrow is turned
};
