#include "platform/Timer.h"

#include "platform/Object.h"

#include <ctime>

static double speed = 1;

static std::chrono::milliseconds milliseconds(double seconds)
{
    return std::chrono::milliseconds(qRound64(seconds * 1000 / speed));
}

void setTimerSpeed(double factor)
{
    speed = factor;
}

void runLater(double seconds, std::function<void()> work)
{
    QTimer::singleShot(milliseconds(seconds), Qt::PreciseTimer, qApp, std::move(work));
}

Timer Timer::every(double seconds, std::function<void()> work)
{
    return Timer(seconds, false, std::move(work));
}

Timer Timer::once(double seconds, std::function<void()> work)
{
    return Timer(seconds, true, std::move(work));
}

Timer::Timer(double seconds, bool once, std::function<void()> work) : timer_(new QTimer)
{
    timer_->setTimerType(Qt::PreciseTimer);
    timer_->setSingleShot(once);
    // Of several timers that end at once, the first may have let go what the next belongs to; with it goes the timer.
    timer_->callOnTimeout(destroyWhatWasDropped);
    timer_->callOnTimeout(std::move(work));
    timer_->start(milliseconds(seconds));
}

void Timer::stop()
{
    timer_.reset();
}

bool Timer::isActive() const
{
    return timer_ && timer_->isActive();
}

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

Deadline::Deadline(double seconds) : end_(secondsSinceBoot() + seconds / speed), speed_(speed) {}

int Deadline::secondsLeft() const
{
    return qRound(qMax(0.0, end_ - secondsSinceBoot()) * speed_);
}

void Timer::Later::operator()(QTimer *ended) const
{
    ended->stop();
    ended->disconnect();
    ended->deleteLater();
}
