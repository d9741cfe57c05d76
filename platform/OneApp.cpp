#include "platform/OneApp.h"

#include "platform/Documents.h"
#include "platform/Screen.h"

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QLocalServer>
#include <QLocalSocket>
#include <QQuickWindow>

namespace {

constexpr int patience = 1000; // milliseconds
constexpr qint64 longestAddress = 8192;

/// Apps with data folders of their own are different apps.
QString meetingPoint()
{
    const QByteArray home = QCryptographicHash::hash(settingsPath().toUtf8(), QCryptographicHash::Sha256);
    return "qiro-" + QString::fromLatin1(home.toHex().left(16));
}

void receive(QLocalSocket &socket, const std::function<void(const QString &)> &opened)
{
    QObject::connect(&socket, &QLocalSocket::disconnected, &socket, [&socket, opened] {
        socket.deleteLater();
        const QString address = QString::fromUtf8(socket.read(longestAddress));
        Screen::main().desktopWindow().raise();
        Screen::main().desktopWindow().requestActivate();
        if (!address.isEmpty())
            opened(address);
    });
}

} // namespace

bool handToRunningApp(const QString &address)
{
    QLocalSocket socket;
    socket.connectToServer(meetingPoint(), QIODevice::WriteOnly);
    if (!socket.waitForConnected(patience))
        return false;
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
