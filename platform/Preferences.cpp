#include "platform/Preferences.h"

#include "platform/Documents.h"

#include <QCborArray>
#include <QCborValue>

// One line an entry, so that a damaged file loses the damaged lines and nothing else.
static QByteArray toLine(const QString &key, const QVariant &value)
{
    return QCborArray{key, QCborValue::fromVariant(value)}.toCborValue().toCbor().toBase64() + '\n';
}

static std::optional<std::pair<QString, QVariant>> fromLine(const QByteArray &line)
{
    const auto bytes = QByteArray::fromBase64Encoding(line, QByteArray::AbortOnBase64DecodingErrors);
    QCborParserError error;
    const QCborArray entry = QCborValue::fromCbor(*bytes, &error).toArray();
    if (!bytes || error.error != QCborError::NoError || entry.size() != 2 || !entry[0].isString())
        return {};
    return std::pair{entry[0].toString(), entry[1].toVariant()};
}

Preferences &Preferences::shared()
{
    static Preferences preferences(settingsPath() + "/preferences");
    return preferences;
}

Preferences::Preferences(const QString &file) : path(file)
{
    for (const QByteArray &line : readFile(path).value_or(QByteArray()).split('\n'))
        if (const auto entry = fromLine(line))
            values.insert(entry->first, entry->second);
}

QVariant Preferences::value(const QString &key) const
{
    return values.value(key);
}

void Preferences::set(const QString &key, const QVariant &value)
{
    if (values.contains(key) && values[key] == value && values[key].typeId() == value.typeId())
        return;
    values[key] = value;
    save();
}

void Preferences::remove(const QString &key)
{
    if (values.remove(key))
        save();
}

void Preferences::save() const
{
    QByteArray lines;
    for (const auto &[key, value] : values.asKeyValueRange())
        lines += toLine(key, value);
    saveFile(path, lines);
}
