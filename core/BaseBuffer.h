#pragma once

#include "core/Database.h"
#include "core/Json.h"
#include "core/LocalKey.h"

// The last answers of the server, so that a screen has something to show before the next one arrives, or without a
// network. Each user has a database; in it the latest answer of each record class, in the server's order. Where answers
// differ by more than their class, as from office to office, each scope has its own.
class BaseBuffer
{
public:
    static BaseBuffer &sharedInstance();

    // From now on the cache is this user's.
    void resetDBHelperName(const QString &userId);

    // Replaces what was filed for the class, and marks it fresh. An empty list is an answer like any other.
    template<Record T>
    static bool save(const T &record, const QString &scope = {})
    {
        return sharedInstance().saveClass(className<T>(scope), {toJson(record)});
    }
    template<Record T>
    static bool save(const QList<T> &records, const QString &scope = {})
    {
        return sharedInstance().saveClass(className<T>(scope), json::write(records).toArray());
    }

    // Nothing when no answer was kept.
    template<Record T>
    static std::optional<T> getBufferData(const QString &scope = {})
    {
        const auto records = sharedInstance().readClass(className<T>(scope));
        return records && !records->isEmpty() ? std::optional(fromJson<T>(records->first())) : std::nullopt;
    }
    template<Record T>
    static std::optional<QList<T>> getBufferDatas(const QString &scope = {})
    {
        const auto records = sharedInstance().readClass(className<T>(scope));
        return records ? std::optional(fromJson<QList<T>>(*records)) : std::nullopt;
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
    static QString className(const QString &scope = {})
    {
        const QString name = QMetaType::fromType<T>().name();
        return scope.isEmpty() ? name : name + '/' + scope;
    }

    Database &database();
    QString path() const;
    QString expiryKey() const;

    bool saveClass(const QString &name, const QJsonArray &records);
    std::optional<QJsonArray> readClass(const QString &name);
    bool isClassExpired(const QString &name) const;
    void setClassExpired(const QString &name, bool expired);

    QString databaseName_ = keyedName({}); // a guest's, until somebody signs in
    std::unique_ptr<Database> opened_;
};
