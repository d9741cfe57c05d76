#include "platform/AppLifecycle.h"

#include "platform/NotificationCenter.h"
#include "platform/Timer.h"

#include <QGuiApplication>

namespace {

std::optional<double> left;

bool isInFront(Qt::ApplicationState state)
{
#if defined(Q_OS_ANDROID) || defined(Q_OS_IOS)
    // A phone call makes the app inactive for a moment without sending it away.
    return state == Qt::ApplicationActive || state == Qt::ApplicationInactive;
#else
    // A desktop suspends no app: there, work in another window is what being away means.
    return state == Qt::ApplicationActive;
#endif
}

} // namespace

void AppLifecycle::watch()
{
    QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, qGuiApp,
                     [](Qt::ApplicationState state) { isInFront(state) ? enterForeground() : enterBackground(); });
}

void AppLifecycle::enterBackground()
{
    if (left)
        return;
    left = secondsSinceBoot();
    NotificationCenter::shared().post(didEnterBackground);
}

void AppLifecycle::enterForeground()
{
    if (left)
        enterForeground(secondsSinceBoot() - *left);
}

void AppLifecycle::enterForeground(double secondsAway)
{
    if (!left)
        return;
    left.reset();
    NotificationCenter::shared().post(willEnterForeground, secondsAway);
}
