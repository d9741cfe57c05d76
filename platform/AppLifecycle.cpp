#include "platform/AppLifecycle.h"

#include "platform/NotificationCenter.h"

#include <QGuiApplication>

#include <chrono>

namespace {

struct Clocks
{
    std::chrono::steady_clock::time_point running = std::chrono::steady_clock::now();
    std::chrono::system_clock::time_point calendar = std::chrono::system_clock::now();
};

std::optional<Clocks> left;

/// One clock stands still while the machine sleeps, the other can be set back: the longer time holds.
double secondsSince(const Clocks &then)
{
    const Clocks now;
    const std::chrono::duration<double> running = now.running - then.running, calendar = now.calendar - then.calendar;
    return qMax(running, calendar).count();
}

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
    left.emplace();
    NotificationCenter::shared().post(didEnterBackground);
}

void AppLifecycle::enterForeground()
{
    if (left)
        enterForeground(secondsSince(*left));
}

void AppLifecycle::enterForeground(double secondsAway)
{
    if (!left)
        return;
    left.reset();
    NotificationCenter::shared().post(willEnterForeground, secondsAway);
}
