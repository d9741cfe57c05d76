#pragma once

#include <functional>

struct AnimationOptions
{
    double delay = 0;
    /// How often it runs; 0 repeats until another change takes the view over.
    int times = 1;
    bool autoreverse = false;
    bool linear = false;
};

/// Shows the changes of frame, alpha, rotation, scale and background that `changes` makes as a movement.
/// The views have their new values at once; `done` runs when the movement ends, even if a later one took over.
void animate(double seconds, const std::function<void()> &changes, std::function<void()> done = {},
             const AnimationOptions &options = {});

/// Runs `changes` without movement, also inside animate().
void withoutAnimation(const std::function<void()> &changes);

/// Calls `step` with 0 to 1 over the time, then `done`. For movements that views draw themselves.
/// `step` returns false to end the movement early.
void animateValue(double seconds, std::function<bool(double)> step, std::function<void()> done = {},
                  const AnimationOptions &options = {});

/// Off, every movement ends at once: tests need not wait for it.
void setAnimationsEnabled(bool enabled);

namespace detail {
/// The movement that is being described by animate() right now takes the step; false where there is none.
bool joinAnimation(std::function<bool(double)> step);
} // namespace detail
