#pragma once

#include <QList>
#include <QString>

/// What somebody may want from an office. The directory knows it by its code.
struct DirectoryBusiness
{
    QString name, ywfw;
};

struct DirectoryBusinesses
{
    QString title;
    QList<DirectoryBusiness> businesses;
};

extern const QList<DirectoryBusinesses> allBusinesses;
/// Those that most people look for.
extern const QList<DirectoryBusiness> homeBusinesses;
