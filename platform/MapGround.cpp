#include "platform/MapGround.h"

#include "platform/MapView.h"
#include "platform/RemoteImage.h"
#include "platform/Screen.h"
#include "platform/Timer.h"

#include <QPainter>
#include <QPainterPath>

namespace {

constexpr double ahead = MapTile::side / 2; // how far beyond the edge squares are there before they are seen
constexpr double pauseAfterFailure = 10;    // seconds
constexpr int mostAtOnce = 6;               // squares under way; while the map moves the others may no longer be wanted
constexpr qreal lineWidth = 4;
const QColor lineColor(0, 64, 255, 178);

std::function<QString(const MapTile &, int)> addressOf;

/// The pictures of squares are sent for whole numbers only.
int wholePixelsPerPoint()
{
    return qCeil(Screen::main().pixelsPerPoint());
}

/// Those near the middle first.
std::vector<MapTile> tilesIn(const QRectF &area, const MapCamera &camera, int level)
{
    const int count = 1 << level;
    const auto index = [=](double onMap) { return qBound(0, int(std::floor(onMap * count)), count - 1); };
    const QPointF first = camera.toMap(area.topLeft()), last = camera.toMap(area.bottomRight());
    std::vector<MapTile> tiles;
    for (int row = index(first.y()); row <= index(last.y()); ++row)
        for (int column = index(first.x()); column <= index(last.x()); ++column)
            tiles.push_back({level, column, row});
    std::ranges::sort(tiles, {}, [&](const MapTile &tile) {
        return (camera.frameOf(tile).center() - area.center()).manhattanLength();
    });
    return tiles;
}

} // namespace

void setMapTiles(std::function<QString(const MapTile &, int)> address)
{
    addressOf = std::move(address);
}

QRectF snapped(const QRectF &rect, double pixels)
{
    const auto whole = [=](const QPointF &point) {
        return QPointF(std::round(point.x() * pixels) / pixels, std::round(point.y() * pixels) / pixels);
    };
    return {whole(rect.topLeft()), whole(rect.bottomRight())};
}

MapGround::MapGround(QQuickItem &parent, std::function<void()> arrived) : item_(parent), arrived_(std::move(arrived)) {}

void MapGround::setLine(const QPolygonF &line)
{
    line_ = line;
    thinned_.clear();
    for (auto &[tile, square] : squares_)
        drawLine(tile, square);
}

void MapGround::show(const QSizeF &view, const MapCamera &now, const MapCamera &resting, int level)
{
    const QRectF seen({}, view), wanted = seen.adjusted(-ahead, -ahead, ahead, ahead);
    load(wanted, resting, level);
    const bool isComplete = now.world == resting.world && std::ranges::all_of(squares_, [&](const auto &entry) {
                                return entry.first.level != level || !entry.second.ground.isNull() ||
                                       !now.frameOf(entry.first).intersects(seen);
                            });
    std::erase_if(squares_, [&](const auto &entry) {
        const MapTile &tile = entry.first;
        return tile.level == level ? !resting.frameOf(tile).intersects(wanted)
                                   : isComplete || !now.frameOf(tile).intersects(seen);
    });

    const double pixels = Screen::main().pixelsPerPoint();
    std::vector<Sprite> sprites;
    const auto add = [&](const MapTile &tile, const QImage &picture) {
        if (const QRectF frame = now.frameOf(tile); !picture.isNull() && frame.intersects(seen))
            sprites.push_back({picture, snapped(frame, pixels)});
    };
    for (const auto &[tile, square] : squares_)
        if (tile.level != level)
            add(tile, square.picture);
    // Where those of the last level are still below, the line shows already.
    const bool isCovered = !sprites.empty();
    for (const auto &[tile, square] : squares_)
        if (tile.level == level && !(isCovered && square.ground.isNull()))
            add(tile, square.picture);
    item_.show(std::move(sprites));
}

void MapGround::load(const QRectF &area, const MapCamera &camera, int level)
{
    loading_ = true;
    for (const MapTile &tile : tilesIn(area, camera, level)) {
        const auto [place, isNew] = squares_.try_emplace(tile);
        Square &square = place->second;
        if (isNew)
            drawLine(tile, square);
        if (!addressOf || square.isAsked || asking_ == mostAtOnce)
            continue;
        square.isAsked = true;
        ++asking_;
        const auto answered = [weak = weak_from_this(), tile](const Image &image) {
            if (const auto self = weak.lock())
                self->answered(tile, image);
        };
        fetchImage(addressOf(tile, wholePixelsPerPoint()), MapTile::side, answered, KeepPicture::OnDisk);
    }
    loading_ = false;
}

void MapGround::answered(const MapTile &tile, const Image &ground)
{
    --asking_;
    if (ground.isNull()) {
        askAgain(tile);
    } else if (const auto square = squares_.find(tile); square != squares_.end()) {
        square->second.ground = ground.pixels().convertToFormat(QImage::Format_RGB32);
        drawLine(tile, square->second);
    }
    if (!loading_)
        arrived_();
}

/// A phone loses its network now and then.
void MapGround::askAgain(const MapTile &tile)
{
    runLater(pauseAfterFailure, [weak = weak_from_this(), tile] {
        const auto self = weak.lock();
        if (self && std::erase_if(self->squares_, [&](const auto &entry) {
                return entry.first == tile && entry.second.ground.isNull();
            }))
            self->arrived_();
    });
}

const QPolygonF &MapGround::lineAt(int level)
{
    QPolygonF &line = thinned_[level];
    const double apart = 1 / MapTile::worldAt(level);
    if (line.isEmpty())
        for (const QPointF &point : line_)
            if (line.isEmpty() || (point - line.last()).manhattanLength() >= apart || &point == &line_.last())
                line.append(point);
    return line;
}

void MapGround::drawLine(const MapTile &tile, Square &square)
{
    square.picture = square.ground;
    const MapCamera camera{QPointF(tile.column, tile.row) / (1 << tile.level), MapTile::worldAt(tile.level)};
    const QRectF reach(-lineWidth, -lineWidth, MapTile::side + 2 * lineWidth, MapTile::side + 2 * lineWidth);
    const auto passes = [&](const QPointF &from, const QPointF &to) {
        return qMin(from.x(), to.x()) < reach.right() && qMax(from.x(), to.x()) > reach.left() &&
               qMin(from.y(), to.y()) < reach.bottom() && qMax(from.y(), to.y()) > reach.top();
    };
    QPainterPath way;
    QPointF last;
    for (const QPointF &onMap : lineAt(tile.level)) {
        const QPointF point = camera.toView(onMap);
        if (!last.isNull() && passes(last, point)) {
            if (way.currentPosition() != last)
                way.moveTo(last);
            way.lineTo(point);
        }
        last = point;
    }
    if (way.isEmpty())
        return;
    if (square.picture.isNull()) { // the way shows even where there is no ground
        const int side = int(MapTile::side) * wholePixelsPerPoint();
        square.picture = QImage(side, side, QImage::Format_ARGB32_Premultiplied);
        square.picture.fill(Qt::transparent);
    }
    QPainter painter(&square.picture);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.scale(square.picture.width() / MapTile::side, square.picture.height() / MapTile::side);
    painter.strokePath(way, QPen(lineColor, lineWidth, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
}
