#include "platform/Timer.h"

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

Timer::Timer(double seconds, bool once, std::function<void()> work) : timer(new QTimer)
{
    timer->setTimerType(Qt::PreciseTimer);
    timer->setSingleShot(once);
    timer->callOnTimeout(std::move(work));
    timer->start(milliseconds(seconds));
}

void Timer::stop()
{
    timer.reset();
}

bool Timer::isActive() const
{
    return timer && timer->isActive();
}

Deadline::Deadline(double seconds)
    : end(QDateTime::currentMSecsSinceEpoch() + milliseconds(seconds).count()), speed(::speed)
{
}

int Deadline::secondsLeft() const
{
    const qint64 left = qMax(0LL, end - QDateTime::currentMSecsSinceEpoch());
    return qRound(double(left) / 1000 * speed);
}

void Timer::Later::operator()(QTimer *ended) const
{
    ended->stop();
    ended->deleteLater();
}
