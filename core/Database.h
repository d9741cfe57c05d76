#pragma once

#include <QSqlDatabase>

// One SQLite file, for use on the main thread. A damaged file is replaced when it is opened, and the rows that can
// still be read move into the new one.
class Database
{
public:
    // The schema runs at each opening, so it creates only what is not there.
    Database(const QString &path, const QStringList &schema);
    ~Database();
    Q_DISABLE_COPY_MOVE(Database)

    struct Result
    {
        bool ok = false;
        QList<QVariantList> rows; // up to where reading failed
    };

    // Values are always bound, never part of the statement.
    Result run(const QString &statement, const QVariantList &values = {});

    // All changes or, when one fails, none.
    bool runTogether(const std::function<bool()> &changes);

private:
    bool open();
    bool isDamaged();
    void replaceFile();

    QString path_;
    QStringList schema_;
    QSqlDatabase connection_;
};
