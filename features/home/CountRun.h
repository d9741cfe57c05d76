#pragma once

#include "platform/TextLayout.h"
#include "ui/Colors.h"
#include "ui/Text.h"

/// A count within a text: red as soon as there is anything.
inline TextRun countRun(const QString &count)
{
    const bool hasAny = integerValue(count) >= 1;
    return {.text = validOr(count, "0"), .color = hasAny ? QColor(Qt::red) : qiroGreenColor()};
}
