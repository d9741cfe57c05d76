#include "features/plate_choice/GlobalTime.h"

#include "platform/NotificationCenter.h"

GlobalTime &GlobalTime::shared()
{
    static GlobalTime &time = *new GlobalTime; // never ends: after the event loop its timer couldn't
    return time;
}

void GlobalTime::attachToGlobalTimer(std::function<void()> tick)
{
    if (tick)
        timerBlock_ = std::move(tick);
}

void GlobalTime::resumeTimer()
{
    globalTimer_ = Timer::once(0, [this] {
        start();
        timeUpdate();
    });
}

void GlobalTime::start()
{
    globalTimer_ = Timer::every(1, [this] { timeUpdate(); });
}

void GlobalTime::timeUpdate() const
{
    if (const auto tick = timerBlock_)
        tick();
    NotificationCenter::shared().post("kTimerNotification");
}
