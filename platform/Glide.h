#pragma once

/// One axis of a scrolling view after the finger let go: it slows down, and beyond an edge a spring pulls it back.
class Glide
{
public:
    /// Points, and points a second. Without `bounces` it stops dead at the edges.
    Glide(double from, double velocity, double least, double most, bool bounces);

    double at(double seconds) const;
    /// The time until it rests.
    double seconds() const { return springs_ ? edgeTime_ + springSeconds : edgeTime_; }

private:
    static constexpr double springSeconds = 0.6;

    double from_, velocity_;
    /// From here on the spring has it, if there is one.
    double edgeTime_ = 0, edge_ = 0, stretch_ = 0, edgeVelocity_ = 0;
    bool springs_ = false;
};
