#include "platform/Glide.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr double friction = 2;   // the share of its speed that a movement loses in a second, as an exponent
constexpr double slowest = 10;   // points a second that nobody sees any more
constexpr double stiffness = 14; // of the spring behind the edges
} // namespace

Glide::Glide(double from, double velocity, double least, double most, bool bounces) : from_(from), velocity_(velocity)
{
    const double target = from + velocity / friction;
    edge_ = std::clamp(target, least, most);
    if (from < least || from > most) {
        edge_ = std::clamp(from, least, most);
        stretch_ = from - edge_;
        edgeVelocity_ = velocity;
        springs_ = true;
    } else if (edge_ != target) {
        edgeTime_ = -std::log(1 - (edge_ - from) * friction / velocity) / friction;
        edgeVelocity_ = velocity - friction * (edge_ - from);
        springs_ = bounces;
    } else if (std::abs(velocity) > slowest) {
        edgeTime_ = std::log(std::abs(velocity) / slowest) / friction;
    }
}

double Glide::at(double seconds) const
{
    if (seconds < edgeTime_)
        return from_ + velocity_ / friction * (1 - std::exp(-friction * seconds));
    if (!springs_)
        return edgeTime_ > 0 ? from_ + velocity_ / friction * (1 - std::exp(-friction * edgeTime_)) : from_;
    const double since = seconds - edgeTime_;
    if (since >= springSeconds)
        return edge_;
    return edge_ + (stretch_ + (edgeVelocity_ + stiffness * stretch_) * since) * std::exp(-stiffness * since);
}
