#pragma once

#include <QPointF>
#include <QRectF>

#include <compare>

/// One square of the ground. Each level has twice as many squares in both directions as the one before; they count from
/// the north-west.
struct MapTile
{
    int level = 0, column = 0, row = 0;
    auto operator<=>(const MapTile &) const = default;

    static constexpr double side = 256; // in points, at the level that it is made for
    static double worldAt(int level) { return side * double(1 << level); }
};

/// What shows of the flat world: the point in the upper left corner, and how many points wide the world is.
struct MapCamera
{
    QPointF origin;
    double world = MapTile::side;

    QPointF toView(const QPointF &onMap) const { return (onMap - origin) * world; }
    QPointF toMap(const QPointF &inView) const { return origin + inView / world; }
    QRectF frameOf(const MapTile &tile) const
    {
        const double count = 1 << tile.level;
        return {toView(QPointF(tile.column, tile.row) / count), toView(QPointF(tile.column + 1, tile.row + 1) / count)};
    }
    /// On the way to another. What stands still in both stands still all the way.
    MapCamera towards(const MapCamera &end, double progress) const
    {
        const double now = world * std::pow(end.world / world, progress);
        const double share = world == end.world ? progress : (1 / now - 1 / world) / (1 / end.world - 1 / world);
        return {origin + (end.origin - origin) * share, now};
    }
};
