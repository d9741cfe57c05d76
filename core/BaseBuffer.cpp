#include "core/BaseBuffer.h"

#include "core/HTTPClientManager.h"
#include "core/LocalKey.h"
#include "platform/Documents.h"
#include "platform/Preferences.h"
#include "platform/Seal.h"

BaseBuffer &BaseBuffer::sharedInstance()
{
    // Never destroyed: Qt's own list of databases goes first at the end of the program.
    static BaseBuffer &buffer = *new BaseBuffer;
    return buffer;
}

void BaseBuffer::resetDBHelperName(const QString &userId)
{
    opened_.reset();
    databaseName_ = keyedName(userId);
}

QString BaseBuffer::path() const
{
    return cachesPath() + "/answers" + databaseName_ + ".sqlite";
}

QString BaseBuffer::expiryKey() const
{
    return "kTableExpired." + databaseName_;
}

Database &BaseBuffer::database()
{
    // What is lost with the power can be asked for again, so no write waits for the disk.
    if (!opened_)
        opened_ = std::make_unique<Database>(path(), QStringList{"PRAGMA synchronous = OFF",
                                                                 "CREATE TABLE IF NOT EXISTS answers"
                                                                 "(class TEXT PRIMARY KEY, records BLOB)"});
    return *opened_;
}

// One row an answer: it is there as a whole, with its parts and their order, or not at all. It is sealed, for answers
// name people, their documents and vehicles.
bool BaseBuffer::saveClass(const QString &name, const QJsonArray &records)
{
    const QByteArray sealed = seal(QJsonDocument(records).toJson(QJsonDocument::Compact), localKey());
    const bool saved = database().run("REPLACE INTO answers VALUES (?, ?)", {name, sealed}).ok;
    // What could not be replaced is older than what the user has just seen.
    setClassExpired(name, !saved);
    return saved;
}

std::optional<QJsonArray> BaseBuffer::readClass(const QString &name)
{
    const auto answer = database().run("SELECT records FROM answers WHERE class = ?", {name});
    const auto text = answer.rows.isEmpty() ? std::nullopt : unseal(answer.rows[0][0].toByteArray(), localKey());
    return text ? std::optional(QJsonDocument::fromJson(*text).array()) : std::nullopt;
}

bool BaseBuffer::isClassExpired(const QString &name) const
{
    return HTTPClientManager::shared().isNetOnLine() &&
           Preferences::shared().value(expiryKey()).toMap().value(name, true).toBool();
}

void BaseBuffer::setClassExpired(const QString &name, bool expired)
{
    QVariantMap flags = Preferences::shared().value(expiryKey()).toMap();
    flags[name] = expired;
    Preferences::shared().set(expiryKey(), flags);
}

qint64 BaseBuffer::size() const
{
    return QFileInfo(path()).size();
}

bool BaseBuffer::isAllExpired() const
{
    return Preferences::shared().value(expiryKey()).toMap().isEmpty();
}

bool BaseBuffer::clear()
{
    opened_.reset();
    Preferences::shared().remove(expiryKey());
    return !QFile::exists(path()) || QFile::remove(path());
}
