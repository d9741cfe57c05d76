#pragma once

#include "platform/Timer.h"

/// One beat a second for the whole app, also while nobody's screen is left to count. One listener at a time: the last
/// one attached.
class GlobalTime
{
public:
    static GlobalTime &shared();

    /// Without a function the last one stays.
    void attachToGlobalTimer(std::function<void()> tick);
    /// The listener stays, for when the beat goes on.
    void stopTimer() { globalTimer_.stop(); }
    /// The first beat comes at once.
    void resumeTimer();

private:
    GlobalTime() { start(); }
    void start();
    void timeUpdate() const;

    std::function<void()> timerBlock_;
    Timer globalTimer_;
};
