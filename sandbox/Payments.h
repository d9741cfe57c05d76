#pragma once

#include "sandbox/Handler.h"

namespace sandbox {

// The channels through which any fine or fee can be paid.
QJsonArray payMethods(const Call &call);

} // namespace sandbox
