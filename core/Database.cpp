#include "core/Database.h"

#include <QSqlDriver>
#include <QSqlError>
#include <QSqlQuery>
#include <QSqlRecord>

Database::Database(const QString &path, const QStringList &schema) : path_(path), schema_(schema)
{
    connection_ = QSqlDatabase::addDatabase("QSQLITE", QUuid::createUuid().toString());
    connection_.setDatabaseName(path_);
    open();
    if (isDamaged())
        replaceFile();
}

Database::~Database()
{
    const QString name = connection_.connectionName();
    connection_ = {};
    QSqlDatabase::removeDatabase(name);
}

bool Database::open()
{
    return connection_.open() &&
           std::ranges::all_of(schema_, [this](const QString &statement) { return run(statement).ok; });
}

bool Database::isDamaged()
{
    QSqlQuery check("PRAGMA quick_check(1)", connection_);
    if (check.next())
        return check.value(0) != "ok";
    const QString corrupt = "11", notADatabase = "26";
    const QString error = check.lastError().nativeErrorCode();
    return error == corrupt || error == notADatabase;
}

void Database::replaceFile()
{
    qWarning("Replacing the damaged database %s", qPrintable(path_));
    QMap<QString, QList<QVariantList>> readable;
    for (const QVariantList &table :
         run("SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%'").rows) {
        const QString name = connection_.driver()->escapeIdentifier(table[0].toString(), QSqlDriver::TableName);
        // From both ends up to the damaged place.
        for (const char *direction : {"ASC", "DESC"})
            readable[name] += run("SELECT * FROM " + name + " ORDER BY rowid " + direction).rows;
    }
    connection_.close();
    QFile::remove(path_);
    QFile::remove(path_ + "-journal");
    open();
    runTogether([&] {
        for (const auto &[name, rows] : readable.asKeyValueRange())
            for (const QVariantList &row : rows)
                run("INSERT OR IGNORE INTO " + name + " VALUES (" + QStringList(row.size(), "?").join(',') + ")", row);
        return true;
    });
}

Database::Result Database::run(const QString &statement, const QVariantList &values)
{
    QSqlQuery query(connection_);
    query.setForwardOnly(true);
    Result result;
    result.ok = query.prepare(statement);
    for (const QVariant &value : values)
        query.addBindValue(value);
    result.ok = result.ok && query.exec();
    while (result.ok && query.next()) {
        QVariantList &row = result.rows.emplaceBack();
        for (int column = 0; column < query.record().count(); ++column)
            row.append(query.value(column));
    }
    if (query.lastError().isValid()) {
        qWarning("%s: %s", qPrintable(path_), qPrintable(query.lastError().text()));
        result.ok = false;
    }
    return result;
}

bool Database::runTogether(const std::function<bool()> &changes)
{
    if (!connection_.transaction())
        return false;
    if (changes() && connection_.commit())
        return true;
    connection_.rollback();
    return false;
}
