// Plates: their kinds, how each looks, and the characters that begin them.
#pragma once

#include <QColor>
#include <QString>
#include <QStringList>

/// The names of the plate kinds; the code of a kind is its position, counted from 1, as two digits ("02").
const QStringList &carcodeValues();
QString carTypeCode(const QString &name); // null for a name that is none of them

/// How a plate is drawn, by the code of its kind.
QString hpColor(const QString &code); // the picture behind the number: "yellow", "black", "white" or "blue"
QColor hpFontColor(const QString &code);

const QStringList &provinceCharacters(); // 京 to 藏, in the order of the province keyboard
