#include "platform/MapView.h"

#include "platform/Button.h"
#include "platform/MapGround.h"
#include "platform/Mercator.h"
#include "platform/Screen.h"
#include "platform/ScrollView.h"

#include <QCursor>
#include <QElapsedTimer>
#include <QQuickItem>

namespace {

constexpr int farthest = 4, nearest = 18;
constexpr int nearestPlaces = 16;            // for showPlaces(), where all may lie in one spot
constexpr QMarginsF pinRoom(24, 92, 66, 16); // for a pin, below and beside the buttons
constexpr double zoomSeconds = 0.25;
constexpr qint64 doubleTapPause = 300; // milliseconds
constexpr qreal fingertip = 20;
constexpr qreal onePlace = 6;   // closer together no finger can tell pins apart
constexpr qreal wheelStep = 50; // points of turning for one level
constexpr Coordinate capital{39.915, 116.404};

/// Where the picture lies when its place is at this point.
QRectF frameAt(const QPointF &point, const MapMarker &marker)
{
    const QSizeF size = marker.picture.deviceIndependentSize();
    return {point - QPointF(size.width() / 2, marker.stands ? size.height() : size.height() / 2), size};
}

/// On the flat map, with so many degrees more on each side.
QRectF areaOf(const QList<Coordinate> &places, double degrees)
{
    const auto [south, north] = std::ranges::minmax(places, {}, &Coordinate::latitude);
    const auto [west, east] = std::ranges::minmax(places, {}, &Coordinate::longitude);
    return {onFlatMap({north.latitude + degrees, west.longitude - degrees}),
            onFlatMap({south.latitude - degrees, east.longitude + degrees})};
}

/// At which an area of the flat map just fills the room.
double levelFor(const QSizeF &area, const QSizeF &room)
{
    const double world = qMin(room.width() / qMax(area.width(), 1e-9), room.height() / qMax(area.height(), 1e-9));
    return std::log2(world / MapTile::side);
}

/// What lies in the middle stays there, unless there is more to keep free on one side than it leaves.
double shiftInto(double spare, double before, double after)
{
    return qMax(before - spare, qMin(0.0, spare - after));
}

} // namespace

/// Takes the finger. Its content is the whole world, of which it shows nothing: the map draws that.
class MapView::Surface : public ScrollView
{
public:
    explicit Surface(MapView &map) : ScrollView(map.bounds()), map_(map) { setShowsIndicators(false); }

    /// A finger that comes in from the left edge means the way back.
    bool containsPoint(const QPointF &point) const override
    {
        constexpr qreal edge = 12;
        return ScrollView::containsPoint(point) && point.x() > edge;
    }

    bool scrollBy(const QPointF &) override { return false; }

    void touchEnded(const Touch &touch) override
    {
        const QPointF point = touch.locationIn(*this);
        const bool isSecond =
            clock_.isValid() && clock_.elapsed() < doubleTapPause && QLineF(point, last_).length() < fingertip;
        last_ = point;
        clock_.start();
        if (!isSecond)
            return map_.tapped(point);
        clock_.invalidate();
        map_.zoomAt(point, 1);
    }

protected:
    bool catchTouch() override
    {
        map_.endZoom();
        return ScrollView::catchTouch();
    }

private:
    MapView &map_;
    QElapsedTimer clock_;
    QPointF last_;
};

MapView::MapView(const QRectF &frame)
    : View(frame), ground_(std::make_shared<MapGround>(*item(), [this] { setNeedsLayout(); })),
      pins_(std::make_unique<Sprites>(*item())), surface_(add<Surface>(*this))
{
    setClipsToBounds(true);
    setBackgroundColor(QColor(0xf4f1ea));
    surface_->onScroll([this] {
        center_ = resting().toMap(bounds().center());
        setNeedsLayout();
    });
    addZoomButtons();
    moveTo(11, onFlatMap(capital), false);
}

MapView::~MapView() = default;

void MapView::addZoomButtons()
{
    constexpr qreal side = 38;
    buttons_ = add<View>(QRectF(0, 0, side, 2 * side));
    buttons_->setBackgroundColor(QColor(255, 255, 255, 235));
    buttons_->setCornerRadius(6);
    buttons_->setBorder(1, QColor(0xd5d5d5));
    buttons_->setKeepsTouches(true);
    for (const auto &[title, levels] : {std::pair{"+", 1}, {"−", -1}}) {
        const auto action = [this, by = levels] { zoomAt(bounds().center(), by); };
        const auto button = buttons_->add<Button>(QRectF(0, levels > 0 ? 0 : side, side, side), title, action);
        button->setFont(systemFont(24));
        button->setTitleColor(QColor(0x555555));
    }
    buttons_->add<View>(QRectF(8, side, side - 16, 1))->setBackgroundColor(QColor(0xd5d5d5));
}

// Moving

MapCamera MapView::resting() const
{
    const double world = MapTile::worldAt(level_);
    return {surface_->contentOffset() / world, world};
}

MapCamera MapView::shown() const
{
    return zoom_.progress < 1 ? zoom_.start.towards(resting(), zoom_.progress) : resting();
}

void MapView::moveTo(int level, const QPointF &center, bool animated)
{
    const MapCamera start = shown();
    const double world = MapTile::worldAt(level);
    const QPointF offset = center * world - bounds().center();
    const QPointF most(qMax(0.0, world - width()), qMax(0.0, world - height()));
    endZoom();
    level_ = level;
    surface_->setContentSize({world, world});
    surface_->setContentOffset({qBound(0.0, offset.x(), most.x()), qBound(0.0, offset.y(), most.y())});
    center_ = center;
    setNeedsLayout();
    if (animated && window())
        zoomFrom(start);
}

void MapView::zoomFrom(const MapCamera &start)
{
    zoom_.start = start;
    zoom_.progress = 0;
    zoom_.movement.run(*this, zoomSeconds, [this](double progress) {
        zoom_.progress = progress;
        setNeedsLayout();
    });
}

void MapView::endZoom()
{
    zoom_.movement.stop();
    zoom_.progress = 1;
    setNeedsLayout();
}

/// What lies at the point stays there.
void MapView::zoomAt(const QPointF &point, int levels)
{
    const int level = qBound(farthest, level_ + levels, nearest);
    if (level != level_ && !surface_->isDragging())
        moveTo(level, shown().toMap(point) + (bounds().center() - point) / MapTile::worldAt(level), true);
}

bool MapView::scrollBy(const QPointF &points)
{
    turned_ += points.y();
    if (const int levels = int(turned_ / wheelStep); levels != 0) {
        turned_ = 0;
        const QPointF mouse = item()->mapFromGlobal(QCursor::pos());
        zoomAt(bounds().contains(mouse) ? mouse : bounds().center(), levels);
    }
    return true;
}

Coordinate MapView::centerCoordinate() const
{
    return placeOnFlatMap(center_);
}

void MapView::setCenterCoordinate(const Coordinate &place, bool animated)
{
    moveTo(level_, onFlatMap(place), animated);
}

void MapView::setZoomLevel(int level, bool animated)
{
    moveTo(qBound(farthest, level, nearest), center_, animated);
}

void MapView::showPlaces(const QList<Coordinate> &places, double degreesAround, bool animated)
{
    if (places.isEmpty())
        return;
    // The land around may be cut by a part of a level, the pins may not.
    const QRectF area = areaOf(places, 0), room = bounds().marginsRemoved(pinRoom);
    const double level = qMin(std::floor(levelFor(area.size(), room.size())),
                              std::round(levelFor(areaOf(places, degreesAround / 2).size(), bounds().size())));
    const int whole = qBound(farthest, int(level), nearestPlaces);
    const double world = MapTile::worldAt(whole);
    const QSizeF spare = (bounds().size() - area.size() * world) / 2;
    const QPointF shift(shiftInto(spare.width(), pinRoom.left(), pinRoom.right()),
                        shiftInto(spare.height(), pinRoom.top(), pinRoom.bottom()));
    moveTo(whole, area.center() - shift / world, animated);
}

QPointF MapView::pointOf(const Coordinate &place) const
{
    return shown().toView(onFlatMap(place));
}

// What stands on the map

void MapView::setMarkers(std::vector<MapMarker> markers)
{
    closeCallout();
    markers_ = std::move(markers);
    // A pin covers what lies around a place, and the pins behind it.
    std::ranges::stable_sort(markers_, {},
                             [](const MapMarker &marker) { return std::pair(marker.stands, -marker.place.latitude); });
    // The pictures as they show: shrinking them takes too long for every frame.
    QHash<qint64, QImage> shrunk;
    const double pixels = Screen::main().pixelsPerPoint();
    for (MapMarker &marker : markers_) {
        QImage &picture = shrunk[marker.picture.cacheKey()];
        if (picture.isNull()) {
            const QSize size = (marker.picture.deviceIndependentSize() * pixels).toSize();
            picture = marker.picture.scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
            picture.setDevicePixelRatio(pixels);
        }
        marker.picture = picture;
    }
    setNeedsLayout();
}

void MapView::setLine(const QList<Coordinate> &points)
{
    QPolygonF line;
    for (const Coordinate &point : points)
        line.append(onFlatMap(point));
    ground_->setLine(line);
    setNeedsLayout();
}

/// Where pins overlap, the one whose middle is nearest; of several in one place the frontmost.
const MapMarker *MapView::markerAt(const QPointF &point) const
{
    constexpr qreal around = 4;
    const MapMarker *found = nullptr;
    double distance = std::numeric_limits<double>::max();
    for (const MapMarker &marker : markers_) {
        const QRectF frame = frameAt(pointOf(marker.place), marker);
        const double away = QLineF(frame.center(), point).length();
        if (away <= distance && frame.adjusted(-around, -around, around, around).contains(point)) {
            found = &marker;
            distance = away;
        }
    }
    return found;
}

/// Each further tap on several in one place tells of the one behind the last.
const MapMarker &MapView::nextInPlace(const MapMarker &marker) const
{
    const auto isHere = [&, point = pointOf(marker.place)](const MapMarker &other) {
        return other.callout && QLineF(pointOf(other.place), point).length() <= onePlace;
    };
    if (!callout_.marker || !isHere(*callout_.marker))
        return marker;
    const MapMarker *behind = nullptr, *frontmost = nullptr;
    for (const MapMarker &other : markers_) {
        if (&other == callout_.marker)
            behind = frontmost;
        if (isHere(other))
            frontmost = &other;
    }
    return behind ? *behind : *frontmost;
}

void MapView::tapped(const QPointF &point)
{
    const MapMarker *marker = markerAt(point);
    if (marker && marker->callout)
        openCallout(nextInPlace(*marker));
    else
        closeCallout();
}

void MapView::openCallout(const MapMarker &marker)
{
    closeCallout();
    callout_ = {marker.callout(), &marker};
    callout_.view->setKeepsTouches(true);
    addSubview(callout_.view);
    placeCallout();
    constexpr qreal around = 10;
    surface_->scrollToVisible(
        callout_.view->frame().adjusted(-around, -around, around, around).translated(surface_->contentOffset()));
}

void MapView::closeCallout()
{
    if (const auto view = std::exchange(callout_, {}).view)
        view->removeFromSuperview();
}

void MapView::placeCallout()
{
    if (!callout_.view)
        return;
    const QRectF marker = frameAt(pointOf(callout_.marker->place), *callout_.marker);
    const QSizeF size = callout_.view->frame().size();
    callout_.view->setFrame({{marker.center().x() - size.width() / 2, marker.top() - size.height()}, size});
}

void MapView::placeMarkers()
{
    const double pixels = Screen::main().pixelsPerPoint();
    std::vector<Sprite> pins;
    for (const MapMarker &marker : markers_)
        if (const QRectF frame = frameAt(pointOf(marker.place), marker); frame.intersects(bounds()))
            pins.push_back({marker.picture, snapped(frame, pixels)});
    pins_->show(std::move(pins));
}

void MapView::layoutSubviews()
{
    if (surface_->frame() != bounds()) {
        const QPointF center = center_;
        surface_->setFrame(bounds());
        moveTo(level_, center, false);
    }
    constexpr qreal edge = 10;
    buttons_->setFrame(
        {{width() - buttons_->width() - edge, height() - buttons_->height() - 2 * edge}, buttons_->frame().size()});
    ground_->show(bounds().size(), shown(), resting(), level_);
    placeMarkers();
    placeCallout();
}
