#include "ui/Colors.h"

QColor colorWithHex(const QString &hex)
{
    const QString digits = hex.startsWith('#') ? hex.mid(1) : hex;
    return digits.size() == 3 || digits.size() == 6 ? QColor('#' + digits) : QColor();
}
