#pragma once

#include "core/SessionRecords.h"

namespace sandbox {

// What is bound to an account, and what its vehicles have been seen doing.
struct Garage
{
    QList<vehsData> vehicles;
    std::optional<drvsData> licence;
    int violations = 0, points = 0; // recorded and not yet handled
    int unpaid = 0;
};

// By identity number: a full one, an empty one, and one with a single vehicle.
struct Garages
{
    Garages();

    QMap<QString, Garage> byUser;
};

} // namespace sandbox
