#include "app/AppDelegate.h"
#include "platform/Image.h"
#include "platform/OneApp.h"
#include "platform/PushChannel.h"
#include "platform/WebView.h"

#include <QGuiApplication>
#include <QIcon>
#include <QQuickWindow>

int main(int argc, char **argv)
{
    // The app's screens are few and flat: drawn in software they start faster and take less memory than with a
    // graphics card.
    if (!qEnvironmentVariableIsSet("QT_QUICK_BACKEND"))
        QQuickWindow::setGraphicsApi(QSGRendererInterface::Software);
    WebView::prepare();
    QCoreApplication::setApplicationName("qiro");
    QCoreApplication::setApplicationVersion("1.0.0");
    QGuiApplication application(argc, argv);
    QGuiApplication::setDesktopFileName("qiro");
    QGuiApplication::setApplicationDisplayName("畅途58858");

    const QString opened = QGuiApplication::arguments().value(1);
    if (handToRunningApp(opened))
        return 0;
    AppDelegate delegate;
    receiveAddresses([&](const QString &address) { delegate.handleUrl(address); });
    delegate.start();
    QGuiApplication::setWindowIcon(QPixmap::fromImage(Image::named("AppIcon_share").pixels()));
    if (!opened.isEmpty() && !PushChannel::shared().receive(opened))
        delegate.handleUrl(opened);
    return QGuiApplication::exec();
}
