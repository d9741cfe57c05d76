#pragma once

#include "platform/Location.h"

/// From one turn to the next.
struct RouteStep
{
    Coordinate entrance;
    QString instruction;
    int direction = 0; // in which it begins, clockwise from the north, in steps of 30 degrees
    QList<Coordinate> points;
};

struct RouteStop
{
    Coordinate place;
    QString name;
};

struct DrivingRoute
{
    Coordinate starting, terminal;
    QList<RouteStep> steps;
    QList<RouteStop> wayPoints;
};
using RouteReply = std::function<void(const std::optional<DrivingRoute> &route)>;

/// Finds the way for a car. The reply comes once, and has none where none was found.
void findDrivingRoute(const Coordinate &from, const Coordinate &to, RouteReply reply);

/// Who answers; without a provider nobody knows any way.
void setRouteProvider(std::function<void(const Coordinate &from, const Coordinate &to, RouteReply reply)> provider);
