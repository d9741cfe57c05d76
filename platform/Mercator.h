#pragma once

#include "platform/Location.h"

#include <QPointF>

#include <cmath>
#include <numbers>

// The flat map of the world is a square with sides of 1: x grows to the east, y to the south.

inline QPointF onFlatMap(const Coordinate &place)
{
    const double latitude = place.latitude * std::numbers::pi / 180;
    return {place.longitude / 360 + 0.5, 0.5 - std::asinh(std::tan(latitude)) / (2 * std::numbers::pi)};
}

inline Coordinate placeOnFlatMap(const QPointF &point)
{
    const double latitude = std::atan(std::sinh((0.5 - point.y()) * 2 * std::numbers::pi));
    return {latitude * 180 / std::numbers::pi, (point.x() - 0.5) * 360};
}
