#include "platform/AppLifecycle.h"

#include "platform/NotificationCenter.h"

#include <QGuiApplication>

#include <ctime>

namespace {

/// Goes on while the machine sleeps, and nobody can set it back.
double secondsSinceBoot()
{
#ifdef CLOCK_BOOTTIME
    constexpr clockid_t clock = CLOCK_BOOTTIME;
#else
    constexpr clockid_t clock = CLOCK_MONOTONIC;
#endif
    timespec now{};
    clock_gettime(clock, &now);
    return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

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
