#pragma once

#include "platform/Image.h"
#include "platform/MapCamera.h"
#include "platform/Sprites.h"

#include <QPolygonF>

#include <map>

/// The squares that a map lies on, with a line drawn on them. They come as they are needed, and those of the last level
/// stay below until the new ones are there. Only this room knows it.
class MapGround : public std::enable_shared_from_this<MapGround>
{
public:
    /// `arrived` runs when there is more to show than before.
    MapGround(QQuickItem &parent, std::function<void()> arrived);

    /// Of the flat map.
    void setLine(const QPolygonF &line);
    /// `resting` is where a movement will end, on the level whose squares are wanted.
    void show(const QSizeF &view, const MapCamera &now, const MapCamera &resting, int level);

private:
    struct Square
    {
        QImage ground, picture; // without the line and with it
        bool isAsked = false;
    };

    void load(const QRectF &area, const MapCamera &camera, int level);
    void answered(const MapTile &tile, const Image &ground);
    void askAgain(const MapTile &tile);
    void drawLine(const MapTile &tile, Square &square);
    const QPolygonF &lineAt(int level);

    Sprites item_;
    std::function<void()> arrived_;
    std::map<MapTile, Square> squares_;
    QPolygonF line_;
    std::map<int, QPolygonF> thinned_; // the line, without the points that make no difference on a level
    int asking_ = 0;
    bool loading_ = false;
};

/// On whole pixels: squares meet without a gap, and pins stay sharp.
QRectF snapped(const QRectF &rect, double pixelsPerPoint);
