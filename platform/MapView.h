#pragma once

#include "platform/Location.h"
#include "platform/MapCamera.h"
#include "platform/Movement.h"
#include "platform/View.h"

#include <QImage>

class MapGround;
class Sprites;

/// Says at which web address the picture of a square is, for a screen with so many pixels to a point.
void setMapTiles(std::function<QString(const MapTile &tile, int pixelsPerPoint)> address);

struct MapMarker
{
    Coordinate place;
    /// As Image::pixels() gives it. Markers that share one picture cost little.
    QImage picture;
    /// A pin stands on its place; what doesn't stand lies around it.
    bool stands = true;
    /// Makes what a tap on the marker shows above it.
    std::function<std::shared_ptr<View>()> callout = {};
};

/// A map that moves under the finger as lists do. A double tap, the wheel and two buttons bring it nearer.
class MapView : public View
{
public:
    explicit MapView(const QRectF &frame = {});
    ~MapView() override;

    Coordinate centerCoordinate() const;
    void setCenterCoordinate(const Coordinate &place, bool animated = false);
    /// The world is 256 points wide at level 0, and twice as wide at each further one.
    int zoomLevel() const { return level_; }
    void setZoomLevel(int level, bool animated = false);
    /// All of the places with their pins, and so many degrees of the land around them, from as near as that can be.
    void showPlaces(const QList<Coordinate> &places, double degreesAround = 0, bool animated = false);

    /// In place of the last ones.
    void setMarkers(std::vector<MapMarker> markers);
    /// A way on the ground, in place of the last one.
    void setLine(const QList<Coordinate> &points);

    /// Where a place shows in this view.
    QPointF pointOf(const Coordinate &place) const;

    bool scrollBy(const QPointF &points) override;

protected:
    void layoutSubviews() override;

private:
    class Surface;
    /// What a tap opened, above a marker and along with it.
    struct Callout
    {
        std::shared_ptr<View> view;
        const MapMarker *marker = nullptr;
    };

    /// Where the finger has brought the map, and what shows on the way there.
    MapCamera resting() const;
    MapCamera shown() const;
    void moveTo(int level, const QPointF &center, bool animated);
    void zoomAt(const QPointF &point, int levels);
    void zoomFrom(const MapCamera &start);
    void endZoom();

    void tapped(const QPointF &point);
    const MapMarker *markerAt(const QPointF &point) const;
    const MapMarker &nextInPlace(const MapMarker &marker) const;
    void openCallout(const MapMarker &marker);
    void closeCallout();
    void placeCallout();
    void placeMarkers();
    void addZoomButtons();

    std::shared_ptr<MapGround> ground_;
    std::unique_ptr<Sprites> pins_;
    std::shared_ptr<Surface> surface_;
    std::shared_ptr<View> buttons_;
    std::vector<MapMarker> markers_;
    Callout callout_;
    int level_ = 0;
    QPointF center_; // of the flat map; it stays in the middle when the view gets another size
    qreal turned_ = 0;

    /// A change of level on its way.
    struct
    {
        MapCamera start;
        double progress = 1;
        Movement movement;
    } zoom_;
};
