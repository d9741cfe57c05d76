#include "platform/Animation.h"

#include "platform/Object.h"

#include <QCoreApplication>
#include <QEasingCurve>
#include <QTimer>
#include <QVariantAnimation>

#include <vector>

namespace {

using Steps = std::vector<std::function<bool(double)>>;

bool enabled = true;
Steps *described = nullptr;

/// Lends the list that joinAnimation() fills, for the time of a block.
class Description
{
public:
    explicit Description(Steps *steps) : outer_(std::exchange(described, steps)) {}
    ~Description() { described = outer_; }

private:
    Steps *outer_;
};

class Clock : public QVariantAnimation
{
public:
    Clock(double seconds, std::function<bool(double)> step, const AnimationOptions &options)
        : QVariantAnimation(QCoreApplication::instance()), step_(std::move(step))
    {
        // There and back is one run for the clock, so that repeating needs no second animation.
        setStartValue(0.0);
        setEndValue(options.autoreverse ? 0.0 : 1.0);
        if (options.autoreverse)
            setKeyValueAt(0.5, 1.0);
        setDuration(int(seconds * 1000) * (options.autoreverse ? 2 : 1));
        setLoopCount(options.times == 0 ? -1 : options.times);
        setEasingCurve(options.linear || options.autoreverse ? QEasingCurve::Linear : QEasingCurve::InOutQuad);
    }

protected:
    void updateCurrentValue(const QVariant &value) override
    {
        if (state() == Running && !step_(value.toDouble()))
            stop();
    }

private:
    std::function<bool(double)> step_;
};

} // namespace

void animateValue(double seconds, std::function<bool(double)> step, std::function<void()> done,
                  const AnimationOptions &options)
{
    if (!enabled || seconds <= 0) {
        // A movement without end has no last position: it stays where it starts.
        if (options.times > 0)
            step(options.autoreverse ? 0 : 1);
        if (done)
            afterThisEvent(std::move(done));
        return;
    }
    auto *clock = new Clock(seconds, std::move(step), options);
    QObject::connect(clock, &QAbstractAnimation::stateChanged, clock,
                     [clock, done = std::move(done)](QAbstractAnimation::State state) {
                         if (state != QAbstractAnimation::Stopped)
                             return;
                         clock->deleteLater();
                         if (done)
                             afterThisEvent(done);
                     });
    if (options.delay > 0)
        QTimer::singleShot(int(options.delay * 1000), clock, [clock] { clock->start(); });
    else
        clock->start();
}

void animate(double seconds, const std::function<void()> &changes, std::function<void()> done,
             const AnimationOptions &options)
{
    Steps steps;
    {
        Description description(&steps);
        changes();
    }
    auto all = [steps = std::move(steps)](double progress) {
        bool alive = steps.empty();
        for (const auto &step : steps)
            alive |= step(progress);
        return alive;
    };
    animateValue(seconds, std::move(all), std::move(done), options);
}

void withoutAnimation(const std::function<void()> &changes)
{
    Description none(nullptr);
    changes();
}

void setAnimationsEnabled(bool on)
{
    enabled = on;
}

bool detail::joinAnimation(std::function<bool(double)> step)
{
    if (!described)
        return false;
    described->push_back(std::move(step));
    return true;
}
