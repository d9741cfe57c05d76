#include "core/Json.h"

#include <QtCore/QLocale>

#include <cmath>
#include <numeric>

namespace json {

// In texts and numbers; a list or record takes about as much room as ten of them.
static int weight(const QJsonValue &value)
{
    constexpr int container = 10;
    const auto withParts = [](const auto &parts) {
        return std::accumulate(parts.begin(), parts.end(), container,
                               [](int sum, const QJsonValue &part) { return sum + weight(part); });
    };
    return value.isArray() ? withParts(value.toArray()) : value.isObject() ? withParts(value.toObject()) : 1;
}

std::optional<QJsonValue> parse(const QByteArray &text)
{
    constexpr int heaviest = 100'000; // four times the longest list that the platform has, a thousand offices
    const auto document = QJsonDocument::fromJson(text);
    if (document.isNull())
        return {};
    const QJsonValue value = document.isArray() ? QJsonValue(document.array()) : QJsonValue(document.object());
    return weight(value) <= heaviest ? std::optional(value) : std::nullopt;
}

bool saysNothing(const QJsonValue &value)
{
    return value.isNull() || value.isUndefined() || value == QJsonValue("") || value == QJsonValue(QJsonArray()) ||
           value == QJsonValue(QJsonObject());
}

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
