#pragma once

#include <QImage>
#include <QRect>
#include <QString>

enum class CodeKind {
    Square, ///< QR codes
    Bars    ///< those on goods and papers, PDF417 and Aztec codes too
};

/// The text of a code that lies in this part of the picture, wholly or partly, whichever way; null where there is none.
/// No part: anywhere.
QString readCode(const QImage &picture, CodeKind kind, const QRect &part = {});

/// A QR code in black on white, one pixel a module; scale it without smoothing.
QImage drawCode(const QString &text);
