#include "sandbox/Learners.h"
#include "sandbox/Sandbox.h"

#include <QtGui/QGuiApplication>

int main(int argc, char **argv)
{
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM"))
        qputenv("QT_QPA_PLATFORM", "offscreen"); // it draws pictures, but shows no window
    const QGuiApplication application(argc, argv);
    const int port = argc > 1 ? QByteArray(argv[1]).toInt() : 8585;
    if (argc > 2) { // a folder for pictures that the app's camera may see
        const QString folder = QString::fromLocal8Bit(argv[2]);
        sandbox::permitOnPaper().save(folder + "/permit.png");
        sandbox::signOnPaper().save(folder + "/sign.png");
    }
    const Sandbox platform{quint16(port), quint16(port + 1)};
    qInfo().noquote() << "The platform answers. Start the app with QIRO_SERVER=" + platform.nationalUrl();
    return QGuiApplication::exec();
}
