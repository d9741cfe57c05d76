#pragma once

#include "platform/View.h"

/// A movement that a view draws itself. It ends with the view, and a later one takes its place.
/// Belongs to the view as a member.
class Movement
{
public:
    /// Calls `step` with 0 to 1 over the time, then `done`, which never runs within this call.
    void run(View &view, double seconds, std::function<void(double)> step, std::function<void()> done = {});
    void stop() { ++number_; }

private:
    int number_ = 0;
};
