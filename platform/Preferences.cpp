#include "platform/Preferences.h"

#include "platform/Documents.h"
#include "platform/Seal.h"

#include <QCborArray>
#include <QCborValue>

// The file is a journal: a change adds one line, and of two lines for a key the later one holds. That is quick, and
// a damaged file loses the damaged lines and nothing else.

Preferences &Preferences::shared()
{
    static Preferences preferences(settingsPath() + "/preferences");
    return preferences;
}

Preferences::Preferences(const QString &file, const QByteArray &key) : path(file), sealKey(key)
{
    const QList<QByteArray> lines = readFile(path).value_or(QByteArray()).split('\n');
    for (const QByteArray &line : lines)
        readLine(line);
    if (lines.size() > 4 * values.size() + 100)
        rewrite();
}

QVariant Preferences::value(const QString &key) const
{
    return values.value(key);
}

bool Preferences::set(const QString &key, const QVariant &value)
{
    QVariant &kept = values[key];
    if (kept == value && kept.typeId() == value.typeId())
        return !isBehind || rewrite();
    kept = value;
    if (isBehind)
        return rewrite();
    QFile file(path);
    const QByteArray line = toLine(key, value);
    isBehind = !file.open(QIODevice::Append | QIODevice::Unbuffered, QFile::ReadOwner | QFile::WriteOwner) ||
               file.write(line) != line.size();
    return !isBehind;
}

bool Preferences::remove(const QString &key)
{
    if (values.remove(key) == 0 && !isBehind)
        return true;
    return rewrite();
}

// Begins with a new line of its own, whatever an interrupted write left behind.
QByteArray Preferences::toLine(const QString &key, const QVariant &value) const
{
    const QByteArray entry = QCborArray{key, QCborValue::fromVariant(value)}.toCborValue().toCbor();
    return '\n' + (sealKey.isEmpty() ? entry : seal(entry, sealKey)).toBase64() + '\n';
}

void Preferences::readLine(const QByteArray &line)
{
    const QByteArray bytes = QByteArray::fromBase64(line, QByteArray::AbortOnBase64DecodingErrors);
    QCborParserError error;
    const QCborValue plain =
        QCborValue::fromCbor(sealKey.isEmpty() ? bytes : unseal(bytes, sealKey).value_or(""), &error);
    const QCborArray entry = plain.toArray();
    if (error.error == QCborError::NoError && entry.size() == 2 && entry[0].isString())
        values[entry[0].toString()] = entry[1].toVariant();
}

bool Preferences::rewrite()
{
    QByteArray lines;
    for (const auto &[key, value] : values.asKeyValueRange())
        lines += toLine(key, value);
    isBehind = !saveFile(path, lines);
    return !isBehind;
}
