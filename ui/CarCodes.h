// Plates: how each kind looks, and the characters that begin them.
#pragma once

#include "core/PlateKinds.h"

#include <QColor>

/// How a plate is drawn, by the code of its kind.
QString hpColor(const QString &code); // the picture behind the number: "yellow", "black", "white" or "blue"
QColor hpFontColor(const QString &code);

const QStringList &provinceCharacters(); // 京 to 藏, in the order of the province keyboard
