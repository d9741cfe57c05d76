#pragma once

#include "core/Database.h"
#include "core/Json.h"

// The last answers of the server, so that a screen has something to show before the next one arrives, or without a
// network. Each user has a database; in it the latest answer of each record class, in the server's order.
class BaseBuffer
{
public:
    static BaseBuffer &sharedInstance();

    // From now on the cache is this user's.
    void resetDBHelperName(const QString &userId);

    // Replaces what was filed for the class, and marks it fresh.
    template<Record T>
    static bool save(const T &record)
    {
        return sharedInstance().saveClass(className<T>(), {toJson(record)});
    }
    // An empty list changes nothing.
    template<Record T>
    static bool save(const QList<T> &records)
    {
        return records.isEmpty() || sharedInstance().saveClass(className<T>(), json::write(records).toArray());
    }

    template<Record T>
    static std::optional<T> getBufferData()
    {
        const QJsonArray records = sharedInstance().readClass(className<T>());
        return records.isEmpty() ? std::nullopt : std::optional(fromJson<T>(records.first()));
    }
    template<Record T>
    static QList<T> getBufferDatas()
    {
        return fromJson<QList<T>>(sharedInstance().readClass(className<T>()));
    }

    // Never while there is no network; else unless the class was saved and not marked since.
    template<Record T>
    static bool isExpired()
    {
        return sharedInstance().isClassExpired(className<T>());
    }
    // Records stay where they are.
    template<Record T>
    static void setExpired(bool expired)
    {
        sharedInstance().setClassExpired(className<T>(), expired);
    }

    qint64 size() const; // of the file, in bytes
    bool isAllExpired() const;
    bool clear();

private:
    template<class T>
    static QString className()
    {
        return QMetaType::fromType<T>().name();
    }

    static QString nameFor(const QString &userId);
    Database &database();
    QString path() const;
    QString expiryKey() const;

    bool saveClass(const QString &name, const QJsonArray &records);
    QJsonArray readClass(const QString &name);
    bool isClassExpired(const QString &name) const;
    void setClassExpired(const QString &name, bool expired);

    QString databaseName = nameFor({}); // a guest's, until somebody signs in
    std::unique_ptr<Database> opened;
};
