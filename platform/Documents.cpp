#include "platform/Documents.h"

static std::unique_ptr<QTemporaryDir> temporaryHome;

static QString folder(const QString &name, QStandardPaths::StandardLocation location)
{
    const QString home = temporaryHome ? temporaryHome->path() : qEnvironmentVariable("QIRO_HOME");
    const QString path = (home.isEmpty() ? QStandardPaths::writableLocation(location) : home) + '/' + name;
    if (!QFileInfo::exists(path)) {
        QDir().mkpath(path);
        QFile::setPermissions(path, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    }
    return path;
}

QString documentsPath()
{
    return folder("documents", QStandardPaths::AppDataLocation);
}

QString cachesPath()
{
    return folder("caches", QStandardPaths::CacheLocation);
}

QString settingsPath()
{
    return folder("settings", QStandardPaths::AppDataLocation);
}

void useTemporaryHome()
{
    const QString preferences = settingsPath() + "/preferences";
    temporaryHome = std::make_unique<QTemporaryDir>();
    QFile::copy(preferences, settingsPath() + "/preferences");
}

bool saveFile(const QString &path, const QByteArray &contents)
{
    QSaveFile file(path);
    const bool saved = file.open(QIODevice::WriteOnly) && file.setPermissions(QFile::ReadOwner | QFile::WriteOwner) &&
                       file.write(contents) == contents.size() && file.flush() && // commit() alone would not miss bytes
                       file.commit();
    if (!saved)
        qWarning("Cannot save %s: %s", qPrintable(path), qPrintable(file.errorString()));
    return saved;
}

std::optional<QByteArray> readFile(const QString &path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly))
        return {};
    return file.readAll();
}
