#include "platform/Movement.h"

#include "platform/Animation.h"

void Movement::run(View &view, double seconds, std::function<void(double)> step, std::function<void()> done)
{
    const auto running = [this, weak = view.weak_from_this(), mine = ++number_]() -> std::shared_ptr<View> {
        const auto alive = weak.lock();
        return alive && mine == number_ ? alive : nullptr;
    };
    animateValue(
        seconds,
        [running, step = std::move(step)](double share) {
            const auto alive = running();
            if (alive)
                step(share);
            return alive != nullptr;
        },
        [running, done = std::move(done)] {
            if (const auto alive = running(); alive && done)
                done();
        });
}
