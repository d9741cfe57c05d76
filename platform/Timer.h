#pragma once

// Runs once, after this time, whatever happens to the caller. What must end with its owner is a Timer.
void runLater(double seconds, std::function<void()> work);

// Ends when it is destroyed, also from inside its own work.
class Timer
{
public:
    static Timer every(double seconds, std::function<void()> work);
    static Timer once(double seconds, std::function<void()> work);

    Timer() = default;

    void stop();
    bool isActive() const;

private:
    Timer(double seconds, bool once, std::function<void()> work);

    // The work may destroy the timer that runs it, so the timer goes when the event loop is next free.
    struct Later
    {
        void operator()(QTimer *ended) const;
    };
    std::unique_ptr<QTimer, Later> timer_;
};

// Goes on while the phone sleeps, when timers stand still, and nobody can set it.
double secondsSinceBoot();

// A time limit that others keep too, such as a server.
class Deadline
{
public:
    Deadline() = default; // over
    explicit Deadline(double seconds);
    int secondsLeft() const; // rounded, since timers are never exact

private:
    double end_ = 0; // in seconds since the boot
    double speed_ = 1;
};

// For tests that can't wait for a countdown: what is timed from now on runs this many times as fast.
void setTimerSpeed(double factor);
