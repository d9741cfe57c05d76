#pragma once

#include <QtCore/QPointF>
#include <QtCore/QString>

#include <vector>

// The country that the sample map shows: roughly all of it, and the towns of Jiangsu with their streets. Points are
// (longitude, latitude).
namespace sandbox::land {

using Points = std::vector<QPointF>;

struct Area
{
    QString name;
    int level; // from which on its name shows
    Points outline;
};

struct River
{
    QString name;
    int level; // from which on it shows
    struct Point
    {
        double longitude, latitude, kilometres; // the last is how wide it is here
    };
    std::vector<Point> course;
};

struct Road
{
    enum Kind { Street, Avenue, Motorway };
    Kind kind;
    QString name;
    Points course;
};

struct Town
{
    QString name;
    int firstLevel, lastLevel; // of its name
    QPointF center;
    double kilometres; // from there to its edge; none for a district of another
};

struct Spot
{
    QString name;
    QPointF place;
};

extern const Points sea;
extern const std::vector<Points> islands;
extern const std::vector<Area> lakes, parks;
extern const std::vector<River> rivers;
extern const std::vector<Road> roads;
extern const std::vector<Town> towns;
extern const std::vector<Spot> sights;

} // namespace sandbox::land
