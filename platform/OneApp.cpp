#include "platform/OneApp.h"

#include "platform/Documents.h"
#include "platform/PushChannel.h"
#include "platform/Screen.h"

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QLocalServer>
#include <QLocalSocket>
#include <QLockFile>
#include <QQuickWindow>
#include <QStandardPaths>
#include <QThread>

namespace {

constexpr int patience = 2000; // milliseconds
constexpr qint64 longestAddress = 8192;

/// Apps with data folders of their own are different apps. In a common folder anybody could wait here in the app's
/// place.
QString meetingPoint()
{
    const QByteArray home = QCryptographicHash::hash(settingsPath().toUtf8(), QCryptographicHash::Sha256);
    const QString runtime = QStandardPaths::writableLocation(QStandardPaths::RuntimeLocation);
    return (runtime.isEmpty() ? settingsPath() : runtime) + "/qiro-" + QString::fromLatin1(home.toHex().left(16));
}

/// False when another start holds the place. Where nobody can hold one, as in a folder that is full, each runs.
bool takePlace()
{
    static QLockFile place(meetingPoint() + ".lock");
    place.setStaleLockTime(0); // it is given up by its holder's end, not by time
    return place.tryLock() || place.error() != QLockFile::LockFailedError;
}

void receive(QLocalSocket &socket, const std::function<void(const QString &)> &opened)
{
    QObject::connect(&socket, &QLocalSocket::readyRead, &socket, [&socket] {
        if (socket.bytesAvailable() > longestAddress)
            socket.abort();
    });
    QObject::connect(&socket, &QLocalSocket::disconnected, &socket, [&socket, opened] {
        socket.deleteLater();
        const QString address = QString::fromUtf8(socket.read(longestAddress));
        // A message arrives behind whatever is in front.
        if (PushChannel::shared().receive(address))
            return;
        Screen::main().desktopWindow().raise();
        Screen::main().desktopWindow().requestActivate();
        if (!address.isEmpty())
            opened(address);
    });
}

} // namespace

bool handToRunningApp(const QString &address)
{
    if (takePlace())
        return false;
    QLocalSocket socket;
    const auto reach = [&] {
        socket.connectToServer(meetingPoint(), QIODevice::WriteOnly);
        return socket.waitForConnected(patience);
    };
    // The other may have started only a moment ago.
    for (QDeadlineTimer end(patience); !reach() && !end.hasExpired();)
        QThread::msleep(20);
    socket.write(address.toUtf8());
    socket.waitForBytesWritten(patience);
    socket.disconnectFromServer();
    return true;
}

void receiveAddresses(std::function<void(const QString &)> opened)
{
    auto *server = new QLocalServer(QCoreApplication::instance());
    server->setSocketOptions(QLocalServer::UserAccessOption);
    QObject::connect(server, &QLocalServer::newConnection, server, [server, opened = std::move(opened)] {
        while (QLocalSocket *socket = server->nextPendingConnection())
            receive(*socket, opened);
    });
    // What an app that crashed left behind would otherwise keep the place.
    QLocalServer::removeServer(meetingPoint());
    if (!server->listen(meetingPoint()))
        qWarning("Other starts cannot reach this one: %s", qPrintable(server->errorString()));
}
