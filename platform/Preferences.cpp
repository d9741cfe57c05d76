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

Preferences::Preferences(const QString &path, const QByteArray &key) : path_(path), sealKey_(key)
{
    const QList<QByteArray> lines = readFile(path_).value_or(QByteArray()).split('\n');
    for (const QByteArray &line : lines)
        readLine(line);
    if (lines.size() > 4 * values_.size() + 100)
        rewrite();
}

QVariant Preferences::value(const QString &key) const
{
    return values_.value(key);
}

bool Preferences::set(const QString &key, const QVariant &value)
{
    QVariant &kept = values_[key];
    if (kept == value && kept.typeId() == value.typeId())
        return !isBehind_ || rewrite();
    kept = value;
    if (isBehind_)
        return rewrite();
    QFile file(path_);
    const QByteArray line = toLine(key, value);
    isBehind_ = !file.open(QIODevice::Append | QIODevice::Unbuffered, QFile::ReadOwner | QFile::WriteOwner) ||
                file.write(line) != line.size();
    return !isBehind_;
}

bool Preferences::remove(const QString &key)
{
    if (values_.remove(key) == 0 && !isBehind_)
        return true;
    return rewrite();
}

// Begins with a new line of its own, whatever an interrupted write left behind.
QByteArray Preferences::toLine(const QString &key, const QVariant &value) const
{
    const QByteArray entry = QCborArray{key, QCborValue::fromVariant(value)}.toCborValue().toCbor();
    return '\n' + (sealKey_.isEmpty() ? entry : seal(entry, sealKey_)).toBase64() + '\n';
}

void Preferences::readLine(const QByteArray &line)
{
    const QByteArray bytes = QByteArray::fromBase64(line, QByteArray::AbortOnBase64DecodingErrors);
    QCborParserError error;
    const QCborValue plain =
        QCborValue::fromCbor(sealKey_.isEmpty() ? bytes : unseal(bytes, sealKey_).value_or(""), &error);
    const QCborArray entry = plain.toArray();
    if (error.error == QCborError::NoError && entry.size() == 2 && entry[0].isString())
        values_[entry[0].toString()] = entry[1].toVariant();
}

bool Preferences::rewrite()
{
    QByteArray lines;
    for (const auto &[key, value] : values_.asKeyValueRange())
        lines += toLine(key, value);
    isBehind_ = !saveFile(path_, lines);
    return !isBehind_;
}
