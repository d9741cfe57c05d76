#pragma once

#include "sandbox/Land.h"

#include <QtGui/QImage>

namespace sandbox {

// One square of the sample map, 256 points wide. Neighbours fit together to the pixel.
QImage drawGround(int level, int column, int row, int pixelsPerPoint);

namespace land {

// The same on the flat map, with bends in place of corners.
Points bends(const Points &course, bool closed = false);

} // namespace land

} // namespace sandbox
