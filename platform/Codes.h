#pragma once

#include <QImage>
#include <QString>

/// The text of a code in the picture, however it lies; null where there is none.
enum class CodeKind { Square, Bars };
QString readCode(const QImage &picture, CodeKind kind);

/// A QR code in black on white, one pixel a module; scale it without smoothing.
QImage drawCode(const QString &text);
