#include "sandbox/Ground.h"

#include "platform/Mercator.h"

#include <QtCore/QHash>
#include <QtGui/QFont>
#include <QtGui/QPainter>
#include <QtGui/QPainterPath>

#include <ranges>

namespace sandbox {

using namespace land;

static QPointF flat(const QPointF &place)
{
    return onFlatMap({place.y(), place.x()});
}

// How long a kilometre is on the flat map, which grows towards the poles.
static double kilometreAt(double latitude)
{
    return 1 / (40075 * std::cos(qDegreesToRadians(latitude)));
}

static Points bend(const Points &through, bool closed)
{
    constexpr int parts = 6;
    const int count = int(through.size()), stretches = closed ? count : count - 1;
    const auto at = [&](int i) { return through[std::size_t(closed ? (i + count) % count : qBound(0, i, count - 1))]; };
    Points bent;
    for (int i = 0; i < stretches; ++i)
        for (int part = 0; part < parts; ++part) {
            const double t = part / double(parts);
            const QPointF a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
            bent.push_back(b + (c - a) * (t / 2) + (2 * a - 5 * b + 4 * c - d) * (t * t / 2) +
                           (3 * b - a - 3 * c + d) * (t * t * t / 2));
        }
    bent.push_back(at(stretches));
    return bent;
}

Points land::bends(const Points &course, bool closed)
{
    Points points;
    std::ranges::transform(course, std::back_inserter(points), flat);
    return bend(points, closed);
}

namespace {

const QColor landColor(0xf4f1ea), townColor(0xebe7df), buildingColor(0xdfd9ce), parkColor(0xcde5b9);
const QColor waterColor(0xa6d2ef), waterText(0x3b7bb3), parkText(0x4a7f3e), townText(0x2f3440), sightText(0x7a5c3e);
constexpr double side = 256;

QRectF boundsOf(const Points &points)
{
    return QPolygonF(QList<QPointF>(points.begin(), points.end())).boundingRect();
}

/// An area or a line of the flat map.
struct Shape
{
    Points points;
    QRectF bounds = boundsOf(points);
    QString name = {};
    int level = 0; // of the map, from which on it shows, or its name
};

Shape areaShape(const Area &area)
{
    const Points points = bends(area.outline, true);
    return {.points = points, .name = area.name, .level = area.level};
}

/// A river's banks: its course, moved to both sides by half of its width.
Shape riverShape(const River &river)
{
    Points course, widths;
    for (const auto &[longitude, latitude, kilometres] : river.course) {
        course.push_back(flat({longitude, latitude}));
        widths.emplace_back(kilometres * kilometreAt(latitude), 0);
    }
    course = bend(course, false);
    widths = bend(widths, false);
    Points left, right;
    for (std::size_t i = 0; i < course.size(); ++i) {
        const QLineF along(course[i ? i - 1 : 0], course[qMin(i + 1, course.size() - 1)]);
        const QLineF across = along.normalVector().unitVector();
        const QPointF half = (across.p2() - across.p1()) * widths[i].x() / 2;
        left.push_back(course[i] + half);
        right.push_back(course[i] - half);
    }
    left.insert(left.end(), right.rbegin(), right.rend());
    return {.points = left, .name = river.name, .level = river.level};
}

template<class Source, class Make>
std::vector<Shape> shapesOf(const std::vector<Source> &sources, Make shape)
{
    std::vector<Shape> shapes;
    std::ranges::transform(sources, std::back_inserter(shapes), shape);
    return shapes;
}

/// The streets of a town that nobody has listed: two families of lines that sway a little, in kilometres around its
/// middle.
class TownPlan
{
public:
    explicit TownPlan(const Town &town)
        : center_(flat(town.center)), kilometre_(kilometreAt(town.center.y())), size_(town.kilometres),
          phase_(town.center.x() * 7)
    {
        for (int degrees = 0; degrees < 360; degrees += 6) {
            const double angle = qDegreesToRadians(double(degrees));
            outline.push_back(toMap(edgeAt(angle) * QPointF(std::cos(angle), std::sin(angle))));
        }
        bounds = boundsOf(outline);
    }

    Points outline;
    QRectF bounds;

    /// Those that may cross an area of the flat map, so many kilometres apart.
    QPainterPath streets(const QRectF &area, double apart) const
    {
        QPainterPath path;
        for (const bool upright : {true, false}) {
            const auto [lines, way] = ranges(area, apart, upright);
            for (int line = lines.first; line <= lines.second; ++line) {
                bool draws = false;
                for (int step = way.first; step <= way.second; ++step) {
                    const QPointF point = crossing(line, step, apart, upright);
                    const bool isOpen = isInside(point) && !isMissing(line, step, upright);
                    draws ? path.lineTo(toMap(point)) : path.moveTo(toMap(point));
                    draws = isOpen;
                }
            }
        }
        return path;
    }

    /// One or two houses in each block.
    QPainterPath buildings(const QRectF &area, double apart) const
    {
        QPainterPath path;
        const auto [columns, rows] = ranges(area, apart, true);
        for (int column = columns.first; column <= columns.second; ++column)
            for (int row = rows.first; row <= rows.second; ++row)
                if (const uint kind = noise(column, row); kind % 8 != 0 && isInside(QPointF(column, row) * apart))
                    addBlock(path, QPointF(column, row), apart, kind);
        return path;
    }

private:
    using Range = std::pair<int, int>;

    static uint noise(int x, int y)
    {
        uint value = uint(x) * 374761393u + uint(y) * 668265263u;
        value = (value ^ (value >> 13)) * 1274126177u;
        return value ^ (value >> 16);
    }

    static bool isMissing(int line, int step, bool upright) { return noise(line * 2 + upright, step) % 9 == 0; }

    double edgeAt(double angle) const
    {
        return size_ * (0.84 + 0.1 * std::sin(3 * angle + phase_) + 0.06 * std::sin(7 * angle + 2 * phase_));
    }
    bool isInside(const QPointF &point) const
    {
        return std::hypot(point.x(), point.y()) < edgeAt(std::atan2(point.y(), point.x()));
    }

    QPointF sway(const QPointF &point) const
    {
        return point + 0.11 * QPointF(std::sin(point.y() * 1.3 + phase_) + std::sin(point.y() * 0.4),
                                      std::sin(point.x() * 1.1 + 2 * phase_) + std::sin(point.x() * 0.5 + 1));
    }
    QPointF crossing(int line, int step, double apart, bool upright) const
    {
        const QPointF point = QPointF(line, step) * apart;
        return upright ? point : point.transposed();
    }
    QPointF toMap(const QPointF &point) const { return center_ + sway(point) * kilometre_; }

    std::pair<Range, Range> ranges(const QRectF &area, double apart, bool upright) const
    {
        constexpr double swaying = 0.25;
        const auto range = [&](double from, double to, double middle) {
            return Range(int(std::floor(((from - middle) / kilometre_ - swaying) / apart)) - 1,
                         int(std::ceil(((to - middle) / kilometre_ + swaying) / apart)) + 1);
        };
        const Range across = range(area.left(), area.right(), center_.x());
        const Range down = range(area.top(), area.bottom(), center_.y());
        return upright ? std::pair(across, down) : std::pair(down, across);
    }

    void addBlock(QPainterPath &path, const QPointF &corner, double apart, uint kind) const
    {
        const auto house = [&](double left, double top, double right, double bottom) {
            const QPointF corners[] = {{left, top}, {right, top}, {right, bottom}, {left, bottom}};
            path.moveTo(toMap((corner + corners[3]) * apart));
            for (const QPointF &point : corners)
                path.lineTo(toMap((corner + point) * apart));
        };
        const double gap = 0.42 + 0.02 * (kind / 8 % 8);
        if (kind % 3 == 0)
            return house(0.2, 0.2, 0.8, 0.78);
        kind % 3 == 1 ? house(0.18, 0.2, gap, 0.8) : house(0.18, 0.18, 0.82, gap);
        kind % 3 == 1 ? house(gap + 0.12, 0.2, 0.82, 0.8) : house(0.18, gap + 0.12, 0.82, 0.8);
    }

    QPointF center_;
    double kilometre_, size_, phase_;
};

struct RoadLook
{
    QColor color, edge;
    int level;            // from which on it shows
    double width, growth; // at its first level, and by what it is wider at each further one
};

const RoadLook roadLooks[] = {
    {0xffffff, 0xd6cfc2, 12, 2.2, 1.45},
    {0xfbe3a0, 0xe2bd63, 10, 1.6, 1.42},
    {0xf8bf72, 0xdb9440, 7, 1.2, 1.3},
};

/// All that the map is drawn from.
struct Drawing
{
    std::vector<Shape> oceans{{.points = bends(sea, true)}};
    std::vector<Shape> land =
        shapesOf(islands, [](const Points &island) { return Shape{.points = bends(island, true)}; });
    std::vector<Shape> waters = shapesOf(lakes, areaShape), woods = shapesOf(parks, areaShape);
    std::vector<Shape> streams = shapesOf(rivers, riverShape);
    std::vector<Shape> courses = shapesOf(rivers, [](const River &river) {
        Points middle;
        for (const auto &point : river.course)
            middle.emplace_back(point.longitude, point.latitude);
        return Shape{.points = bends(middle), .name = river.name, .level = river.level};
    });
    std::vector<Shape> ways = shapesOf(roads, [](const Road &road) {
        return Shape{.points = bends(road.course), .name = road.name, .level = roadLooks[road.kind].level};
    });
    std::vector<TownPlan> plans;

    Drawing()
    {
        for (const Town &town : towns)
            if (town.kilometres > 0)
                plans.emplace_back(town);
    }
};

/// A text with a light edge. Drawn once, so that it is the same in all squares that show a part of it.
const QImage &label(const QString &text, int size, const QColor &color, int pixelsPerPoint)
{
    static QHash<QString, QImage> labels;
    QImage &image = labels[text + QString::number(size) + color.name() + QString::number(pixelsPerPoint)];
    if (!image.isNull())
        return image;
    QFont font("Noto Sans CJK SC");
    font.setPixelSize(size);
    font.setWeight(QFont::Medium);
    QPainterPath path;
    path.addText(0, 0, font, text);
    const QRectF room = path.boundingRect().adjusted(-3, -3, 3, 3).toAlignedRect();
    image = QImage((room.size() * pixelsPerPoint).toSize(), QImage::Format_ARGB32_Premultiplied);
    image.setDevicePixelRatio(pixelsPerPoint);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.translate(-room.topLeft());
    painter.strokePath(path, QPen(QColor(255, 255, 255, 220), 3, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    painter.fillPath(path, color);
    return image;
}

/// A text on the map, whole or character by character. It makes way for more important ones.
struct Name
{
    struct Part
    {
        QString text;
        QPointF middle;
    };
    std::vector<Part> parts = {};
    int size = 0;
    QColor color = {};
    std::optional<QPointF> dot = {}; // where what it names is

    std::vector<QRectF> rooms() const
    {
        std::vector<QRectF> rooms;
        for (const auto &[text, middle] : parts) {
            const QSizeF room(size * double(text.size()) + 2, size + 2);
            rooms.emplace_back(middle - QPointF(room.width(), room.height()) / 2, room);
        }
        return rooms;
    }
    bool touches(const Name &other) const
    {
        const auto others = other.rooms();
        return std::ranges::any_of(rooms(), [&](const QRectF &room) {
            return std::ranges::any_of(others, [&](const QRectF &taken) { return room.intersects(taken); });
        });
    }
};
constexpr double longestName = 130;

/// A line by whose length one can find places on it.
class Way
{
public:
    explicit Way(const Points &points) : points_(points), upTo_{0}
    {
        for (std::size_t i = 1; i < points.size(); ++i)
            upTo_.push_back(upTo_.back() + QLineF(points[i - 1], points[i]).length());
    }

    double length() const { return upTo_.back(); }

    QPointF at(double length) const
    {
        const auto after = std::upper_bound(upTo_.begin() + 1, upTo_.end() - 1, length);
        const auto i = std::size_t(after - upTo_.begin());
        return QLineF(points_[i - 1], points_[i]).pointAt((length - upTo_[i - 1]) / (upTo_[i] - upTo_[i - 1]));
    }

    /// One place in each of equal stretches, as far as it may lie in an area. It isn't the middle, where roads cross.
    std::vector<double> places(double apart, const QRectF &area) const
    {
        constexpr double share = 0.37;
        std::vector<double> found;
        for (std::size_t i = 1; i < points_.size(); ++i)
            if (QRectF(points_[i - 1], points_[i]).normalized().adjusted(-1, -1, 1, 1).intersects(area))
                for (double k = std::ceil(upTo_[i - 1] / apart - share); (k + share) * apart < upTo_[i]; ++k)
                    found.push_back((k + share) * apart);
        return found;
    }

private:
    Points points_;
    std::vector<double> upTo_;
};

/// What of an area lies on one side of a line; `inside` tells how far a point is from there.
template<class Inside>
Points cut(const Points &area, Inside inside)
{
    Points part;
    for (std::size_t i = 0; i < area.size(); ++i) {
        const QPointF from = area[i ? i - 1 : area.size() - 1], to = area[i];
        const double before = inside(from), after = inside(to);
        if ((before < 0) != (after < 0))
            part.push_back(from + (to - from) * (before / (before - after)));
        if (after >= 0)
            part.push_back(to);
    }
    return part;
}

/// Paints one square. What lies far outside is cut off first: painting a whole lake street by street takes long.
class Square
{
public:
    Square(int level, int column, int row, int pixelsPerPoint)
        : level_(level), pixels_(pixelsPerPoint), world_(side * (1 << level)), corner_(column * side, row * side),
          area_(corner_ / world_, QSizeF(side, side) / world_),
          image_(QSize(int(side), int(side)) * pixelsPerPoint, QImage::Format_RGB32), painter_(&image_)
    {
        image_.fill(landColor);
        painter_.setRenderHint(QPainter::Antialiasing);
        painter_.scale(pixels_, pixels_);
    }

    QImage draw()
    {
        static const Drawing drawing;
        drawTowns(drawing);
        fill(drawing.woods, parkColor, 9);
        fill(drawing.oceans, waterColor, 0);
        fill(drawing.land, landColor, 0);
        fill(drawing.waters, waterColor, 0);
        drawRivers(drawing);
        drawRoads(drawing);
        drawNames(drawing);
        painter_.end();
        return image_;
    }

private:
    static constexpr double margin = 40; // more than any line is wide

    bool touches(const QRectF &bounds, double around = margin) const
    {
        const double more = around / world_;
        return area_.adjusted(-more, -more, more, more).intersects(bounds);
    }
    QPointF toSquare(const QPointF &onMap) const { return onMap * world_ - corner_; }
    Points toSquare(const Points &onMap) const
    {
        Points points;
        std::ranges::transform(onMap, std::back_inserter(points),
                               [this](const QPointF &point) { return toSquare(point); });
        return points;
    }
    QPainterPath toSquare(const QPainterPath &path) const
    {
        return QTransform(world_, 0, 0, world_, -corner_.x(), -corner_.y()).map(path);
    }

    QPainterPath areaOf(const Points &onMap) const
    {
        constexpr double end = side + margin;
        Points area = toSquare(onMap);
        area = cut(area, [](const QPointF &point) { return point.x() + margin; });
        area = cut(area, [](const QPointF &point) { return point.y() + margin; });
        area = cut(area, [](const QPointF &point) { return end - point.x(); });
        area = cut(area, [](const QPointF &point) { return end - point.y(); });
        QPainterPath path;
        path.addPolygon(QPolygonF(QList<QPointF>(area.begin(), area.end())));
        path.closeSubpath();
        path.setFillRule(Qt::WindingFill);
        return path;
    }
    QPainterPath lineOf(const Points &onMap) const
    {
        const QRectF near = QRectF(0, 0, side, side).adjusted(-margin, -margin, margin, margin);
        QPainterPath path;
        const Points line = toSquare(onMap);
        for (std::size_t i = 1; i < line.size(); ++i) {
            if (!QRectF(line[i - 1], line[i]).normalized().adjusted(-1, -1, 1, 1).intersects(near))
                continue;
            if (path.isEmpty() || path.currentPosition() != line[i - 1])
                path.moveTo(line[i - 1]);
            path.lineTo(line[i]);
        }
        return path;
    }

    void fill(const std::vector<Shape> &shapes, const QColor &color, int level)
    {
        for (const Shape &shape : shapes)
            if (level_ >= level && touches(shape.bounds))
                painter_.fillPath(areaOf(shape.points), color);
    }
    void stroke(const QPainterPath &path, const QColor &color, double width)
    {
        painter_.strokePath(path, QPen(color, width, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    }

    void drawTowns(const Drawing &drawing)
    {
        if (level_ < 8)
            return;
        for (const TownPlan &town : drawing.plans)
            if (touches(town.bounds))
                painter_.fillPath(areaOf(town.outline), townColor);
        for (const TownPlan &town : drawing.plans)
            if (level_ >= 13 && touches(town.bounds))
                drawStreets(town);
    }

    void drawStreets(const TownPlan &town)
    {
        constexpr double wide = 0.48, narrow = wide / 3;
        const double grown = std::pow(1.7, level_ - 13);
        if (level_ >= 16)
            painter_.fillPath(toSquare(town.buildings(area_, narrow)), buildingColor);
        if (level_ >= 15)
            stroke(toSquare(town.streets(area_, narrow)), Qt::white, 0.45 * grown);
        stroke(toSquare(town.streets(area_, wide)), Qt::white, 1.3 * grown);
    }

    void drawRivers(const Drawing &drawing)
    {
        for (const Shape &river : drawing.streams)
            if (level_ >= river.level && touches(river.bounds)) {
                const QPainterPath path = areaOf(river.points);
                painter_.fillPath(path, waterColor);
                stroke(path, waterColor, 1.2); // a narrow one shows all the same
            }
    }

    /// All edges before all surfaces, so that roads meet openly; the greatest on top.
    void drawRoads(const Drawing &drawing)
    {
        for (const int kind : {Road::Street, Road::Avenue, Road::Motorway}) {
            const RoadLook &look = roadLooks[kind];
            const double width = look.width * std::pow(look.growth, level_ - look.level);
            QPainterPath paths;
            for (std::size_t i = 0; i < roads.size(); ++i)
                if (roads[i].kind == kind && level_ >= look.level && touches(drawing.ways[i].bounds))
                    paths.addPath(lineOf(drawing.ways[i].points));
            stroke(paths, look.edge, width + 1.6);
            stroke(paths, look.color, width);
        }
    }

    void nameAreas(const std::vector<Shape> &shapes, const QColor &color)
    {
        for (const Shape &shape : shapes)
            if (level_ >= shape.level)
                addName({{{shape.name, toSquare(shape.bounds.center())}}, level_ > shape.level + 1 ? 13 : 12, color});
    }

    /// Again and again along the way, one character after the other.
    void nameAlong(const Shape &shape, int level, double apart, const QColor &color)
    {
        constexpr int size = 12, step = size + 4;
        if (level_ < level || !touches(shape.bounds, apart))
            return;
        const Way way(toSquare(shape.points));
        const double half = step * double(shape.name.size() - 1) / 2;
        for (const double middle : way.places(qMin(apart, way.length()), around(longestName + half))) {
            if (middle < half || middle + half > way.length())
                continue;
            const QPointF along = way.at(middle + half) - way.at(middle - half);
            const bool reads = qAbs(along.x()) > qAbs(along.y()) ? along.x() > 0 : along.y() > 0;
            Name name{.size = size, .color = color};
            for (qsizetype i = 0; i < shape.name.size(); ++i)
                name.parts.push_back(
                    {shape.name.mid(i, 1), way.at(middle + (reads ? 1 : -1) * (step * double(i) - half))});
            addName(name);
        }
    }

    /// The most important ones last.
    void drawNames(const Drawing &drawing)
    {
        for (const Shape &road : drawing.ways)
            nameAlong(road, road.level + 3, 700, 0x6b6355);
        for (const Shape &river : drawing.courses)
            nameAlong(river, qMax(river.level + 2, 8), 900, waterText);
        nameAreas(drawing.woods, parkText);
        nameAreas(drawing.waters, waterText);
        if (level_ >= 14)
            for (const auto &[name, place] : sights) {
                const QPointF point = toSquare(flat(place));
                addName({{{name, point + QPointF(0, 14)}}, 12, sightText, point});
            }
        for (auto it = towns.rbegin(); it != towns.rend(); ++it)
            if (const Town &town = *it; level_ >= town.firstLevel && level_ <= town.lastLevel)
                addName({{{town.name, toSquare(flat(town.center))}},
                         qBound(12, 18 - town.firstLevel + level_ / 3, 18),
                         townText});
        for (auto name = names_.begin(); name != names_.end(); ++name)
            if (std::none_of(name + 1, names_.end(), [&](const Name &other) { return name->touches(other); }))
                write(*name);
    }

    static QRectF around(double more) { return QRectF(0, 0, side, side).adjusted(-more, -more, more, more); }

    /// Also those outside that a name on this square may have to make way for: its neighbours must decide alike.
    void addName(const Name &name)
    {
        if (std::ranges::any_of(name.rooms(), [](const QRectF &room) { return room.intersects(around(longestName)); }))
            names_.push_back(name);
    }

    void write(const Name &name)
    {
        if (name.dot) {
            painter_.setPen(QPen(Qt::white, 1.5));
            painter_.setBrush(name.color);
            painter_.drawEllipse(*name.dot, 4, 4);
        }
        for (const auto &[text, middle] : name.parts) {
            const QImage &image = label(text, name.size, name.color, pixels_);
            const QSizeF room = image.deviceIndependentSize();
            // Whole pixels of the world, not of this square: its neighbours put the rest of the text in the same place.
            painter_.drawImage(
                QPointF(std::floor(middle.x() - room.width() / 2), std::floor(middle.y() - room.height() / 2)), image);
        }
    }

    int level_, pixels_;
    double world_;
    QPointF corner_;
    QRectF area_; // of the flat map
    QImage image_;
    QPainter painter_;
    std::vector<Name> names_;
};

} // namespace

QImage drawGround(int level, int column, int row, int pixelsPerPoint)
{
    return Square(level, column, row, pixelsPerPoint).draw();
}

} // namespace sandbox
