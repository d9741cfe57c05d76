// Where the phone is, for tests that need to know.
#pragma once

#include "platform/Location.h"

inline constexpr Coordinate nanjing{32.05, 118.78};

/// Nowhere: it can't be found.
inline void putPhoneAt(const std::optional<Coordinate> &place)
{
    setPositionProvider([=](const FixReply &reply) { reply({.position = place}); });
}
