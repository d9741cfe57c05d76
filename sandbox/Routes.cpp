#include "sandbox/Routes.h"

#include "platform/Mercator.h"
#include "sandbox/Ground.h"

#include <queue>

namespace sandbox {

namespace {

using namespace land;

// On the flat map a kilometre is about as long everywhere in Jiangsu.
constexpr double kilometre = 1 / 34000., joined = 0.03 * kilometre, farFromRoads = 20 * kilometre;

/// Roads as a net: corners and crossings, and the pieces between them.
class RoadNet
{
public:
    RoadNet()
    {
        for (const Road &road : roads) {
            auto &line = lines_.emplace_back();
            for (const QPointF &point : bends(road.course))
                line.push_back({addNode(point), double(line.size())});
        }
        for (std::size_t one = 0; one < lines_.size(); ++one)
            for (std::size_t other = one + 1; other < lines_.size(); ++other)
                cross(one, other);
        for (std::size_t road = 0; road < lines_.size(); ++road)
            connect(road);
    }

    /// The pieces from one node to another, each with its road.
    struct Step
    {
        std::size_t node, road;
    };

    std::vector<Step> way(std::size_t from, std::size_t to) const
    {
        constexpr double never = std::numeric_limits<double>::max();
        std::vector<double> hours(nodes_.size(), never);
        std::vector<Step> before(nodes_.size());
        using Visit = std::pair<double, std::size_t>;
        std::priority_queue<Visit, std::vector<Visit>, std::greater<>> open;
        open.emplace(hours[from] = 0, from);
        while (!open.empty()) {
            const auto [reached, node] = open.top();
            open.pop();
            if (reached > hours[node])
                continue;
            for (const Piece &piece : pieces_[node])
                if (const double then = reached + piece.hours; then < hours[piece.end]) {
                    hours[piece.end] = then;
                    before[piece.end] = {node, piece.road};
                    open.emplace(then, piece.end);
                }
        }
        std::vector<Step> steps;
        if (hours[to] == never)
            return steps;
        for (std::size_t node = to; node != from; node = before[node].node)
            steps.push_back({node, before[node].road});
        std::ranges::reverse(steps);
        return steps;
    }

    std::size_t nearest(const QPointF &point) const
    {
        const auto distance = [&](const QPointF &node) { return QLineF(node, point).length(); };
        return std::size_t(std::ranges::min_element(nodes_, {}, distance) - nodes_.begin());
    }
    const QPointF &operator[](std::size_t node) const { return nodes_[node]; }

private:
    struct Corner
    {
        std::size_t node;
        double along; // in corners of the road's own
    };
    struct Piece
    {
        std::size_t end, road;
        double hours;
    };

    std::size_t addNode(const QPointF &point)
    {
        nodes_.push_back(point);
        pieces_.emplace_back();
        return nodes_.size() - 1;
    }

    /// Roads that end at another one meet it, though not to the last metre.
    static std::optional<QPointF> meeting(const QLineF &one, const QLineF &other)
    {
        QPointF point;
        const auto isOn = [&](const QLineF &line) {
            return QLineF(line.p1(), point).length() + QLineF(point, line.p2()).length() < line.length() + 2 * joined;
        };
        return one.intersects(other, &point) != QLineF::NoIntersection && isOn(one) && isOn(other)
                   ? std::optional(point)
                   : std::nullopt;
    }

    void cross(std::size_t one, std::size_t other)
    {
        const Points a = bends(roads[one].course), b = bends(roads[other].course);
        for (std::size_t i = 1; i < a.size(); ++i)
            for (std::size_t j = 1; j < b.size(); ++j) {
                const QLineF left(a[i - 1], a[i]), right(b[j - 1], b[j]);
                const auto point = meeting(left, right);
                if (!point)
                    continue;
                const std::size_t node = addNode(*point);
                const auto share = [&](const QLineF &line) {
                    return qBound(0.001, QLineF(line.p1(), *point).length() / line.length(), 0.999);
                };
                lines_[one].push_back({node, double(i - 1) + share(left)});
                lines_[other].push_back({node, double(j - 1) + share(right)});
            }
    }

    void connect(std::size_t road)
    {
        constexpr double speeds[] = {30, 50, 100}; // kilometres an hour, by kind
        auto &line = lines_[road];
        std::ranges::sort(line, {}, &Corner::along);
        for (std::size_t i = 1; i < line.size(); ++i) {
            const std::size_t a = line[i - 1].node, b = line[i].node;
            const double hours = QLineF(nodes_[a], nodes_[b]).length() / kilometre / speeds[roads[road].kind];
            pieces_[a].push_back({b, road, hours});
            pieces_[b].push_back({a, road, hours});
        }
    }

    std::vector<QPointF> nodes_;
    std::vector<std::vector<Piece>> pieces_; // by the node where they begin
    std::vector<std::vector<Corner>> lines_; // by road
};

/// Nobody turns where two roads meet on a third one, though for a few metres the way leads along that.
std::vector<RoadStretch> withoutCorners(const std::vector<RoadStretch> &way)
{
    constexpr double corner = 150; // metres
    std::vector<RoadStretch> turns;
    for (const RoadStretch &stretch : way) {
        if (turns.empty() || (stretch.road != turns.back().road && stretch.metres() > corner))
            turns.push_back(stretch);
        else
            std::copy(stretch.points.begin() + 1, stretch.points.end(), std::back_inserter(turns.back().points));
    }
    return turns;
}

/// Where one leaves a stretch of road for a place beside it.
Coordinate exitTo(const Coordinate &place, const Coordinate &from, const Coordinate &to)
{
    const QPointF start = onFlatMap(from), along = onFlatMap(to) - start;
    const double length = QPointF::dotProduct(along, along);
    const double share = length > 0 ? QPointF::dotProduct(onFlatMap(place) - start, along) / length : 0;
    return placeOnFlatMap(start + along * qBound(0.0, share, 1.0));
}

} // namespace

double RoadStretch::metres() const
{
    double sum = 0;
    for (std::size_t i = 1; i < points.size(); ++i)
        sum += metresBetween(points[i - 1], points[i]);
    return sum;
}

std::vector<RoadStretch> findWay(const Coordinate &from, const Coordinate &to)
{
    static const RoadNet net;
    const QPointF start = onFlatMap(from), end = onFlatMap(to);
    const std::size_t first = net.nearest(start), last = net.nearest(end);
    if (QLineF(start, net[first]).length() > farFromRoads || QLineF(end, net[last]).length() > farFromRoads)
        return {};
    std::vector<RoadStretch> way;
    std::size_t road = roads.size();
    Coordinate corner = placeOnFlatMap(net[first]);
    for (const auto &[node, on] : net.way(first, last)) {
        if (std::exchange(road, on) != on)
            way.push_back({roads[on].name, {corner}});
        way.back().points.push_back(corner = placeOnFlatMap(net[node]));
    }
    way = withoutCorners(way);
    if (!way.empty()) {
        auto &begin = way.front().points, &finish = way.back().points;
        begin[0] = exitTo(from, begin[1], begin[0]);
        begin.insert(begin.begin(), from);
        finish.back() = exitTo(to, finish[finish.size() - 2], finish.back());
        finish.push_back(to);
    }
    return way;
}

} // namespace sandbox
