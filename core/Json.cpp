#include "core/Json.h"

#include <QtCore/QLocale>

#include <cmath>

namespace json {

QString text(const QJsonValue &value)
{
    switch (value.type()) {
    case QJsonValue::String:
        return value.toString();
    case QJsonValue::Bool:
        return value.toBool() ? u"1"_qs : u"0"_qs;
    case QJsonValue::Double:
        // Long numbers are identifiers more often than amounts: keep every digit, and never write an exponent.
        if (const qint64 exact = value.toInteger(); exact != 0)
            return QString::number(exact);
        return QString::number(value.toDouble(), 'f', QLocale::FloatingPointShortest);
    default:
        return {};
    }
}

std::optional<double> number(const QJsonValue &value)
{
    if (value.isDouble())
        return value.toDouble();
    bool ok = false;
    const double read = text(value).trimmed().toDouble(&ok);
    return ok && std::isfinite(read) ? std::optional(read) : std::nullopt;
}

std::optional<qint64> whole(const QJsonValue &value)
{
    bool ok = false;
    if (const qint64 exact = text(value).trimmed().toLongLong(&ok); ok)
        return exact;
    const auto read = number(value);
    const bool fits = read && std::abs(*read) < 0x1p63;
    return fits ? std::optional(qint64(*read)) : std::nullopt;
}

} // namespace json
