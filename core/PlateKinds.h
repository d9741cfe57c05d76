// The kinds of number plates, as servers code them and people call them.
#pragma once

#include <QStringList>

/// The names; the code of a kind is its position, counted from 1, as two digits ("02").
const QStringList &carcodeValues();
QString carTypeCode(const QString &name); // null for a name that is none of them
QString carTypeName(const QString &code); // null for a code that is none
