#pragma once

#include "platform/Location.h"

#include <QtCore/QString>

#include <vector>

namespace sandbox {

struct RoadStretch
{
    QString road;
    std::vector<Coordinate> points;

    double metres() const;
};

// The quickest way on the roads of the sample map; none where no road is near.
std::vector<RoadStretch> findWay(const Coordinate &from, const Coordinate &to);

} // namespace sandbox
