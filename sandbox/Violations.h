#pragma once

#include "sandbox/Handler.h"
#include "sandbox/World.h"

namespace sandbox {

// What every answer tells about a violation.
QJsonObject facts(const Violation &violation);

// Whether the office takes the fine of what it handles online, or leaves it to a bank.
bool paysOnline(const QString &office);

// Whether the user may ask about the vehicle.
bool hasBound(Call &call, const QString &plate);

} // namespace sandbox
