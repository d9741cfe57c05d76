#include "platform/Object.h"

#include <QCoreApplication>

#include <vector>

namespace {

std::vector<std::function<void()>> waiting, dropped;
bool isPlanned = false, ending = false;

void runWaiting()
{
    isPlanned = false;
    // What runs may ask for more: that waits for the next round.
    for (auto &work : std::exchange(waiting, {}))
        work();
    destroyWhatWasDropped();
}

void runAllAtExit()
{
    ending = true;
    while (!waiting.empty() || !dropped.empty())
        runWaiting();
}

void addTo(std::vector<std::function<void()>> &queue, std::function<void()> work)
{
    static bool registered = (qAddPostRoutine(runAllAtExit), true);
    Q_UNUSED(registered)
    if (ending || !QCoreApplication::instance())
        return work();
    if (!std::exchange(isPlanned, true))
        QMetaObject::invokeMethod(QCoreApplication::instance(), runWaiting, Qt::QueuedConnection);
    queue.push_back(std::move(work));
}

} // namespace

void afterThisEvent(std::function<void()> work)
{
    addTo(waiting, std::move(work));
}

void destroyAfterThisEvent(std::function<void()> destroy)
{
    addTo(dropped, std::move(destroy));
}

void destroyWhatWasDropped()
{
    // Objects take along what only they held, before anything else happens: a late answer must not find a view whose
    // superview has gone.
    while (!dropped.empty())
        for (auto &destroy : std::exchange(dropped, {}))
            destroy();
}
