#pragma once

#include "platform/View.h"

/// What few views have, kept apart so that the many stay small.
struct View::Gestures
{
    double longPressSeconds = 0;
    std::function<void()> longPress;
    std::function<void(const Pan &)> pan;
    std::function<bool(const QPointF &)> panBegins;
};
