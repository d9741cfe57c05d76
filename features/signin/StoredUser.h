// How a locked app shows whose it is.
#pragma once

#include <QRectF>

#include <memory>

class Label;
class View;

/// The user's picture in a circle.
std::shared_ptr<View> userPortrait(const QRectF &frame);
/// His identity number, partly hidden.
std::shared_ptr<Label> userNumber(const QRectF &frame);
