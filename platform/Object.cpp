#include "platform/Object.h"

#include <QCoreApplication>

#include <vector>

namespace {

std::vector<std::function<void()>> waiting;
bool ending = false;

void runWaiting()
{
    // What runs may let go of more objects: those wait for the next round.
    for (auto &work : std::exchange(waiting, {}))
        work();
}

void runAllAtExit()
{
    ending = true;
    while (!waiting.empty())
        runWaiting();
}

} // namespace

void afterThisEvent(std::function<void()> work)
{
    static bool registered = (qAddPostRoutine(runAllAtExit), true);
    Q_UNUSED(registered)
    if (ending || !QCoreApplication::instance())
        return work();
    if (waiting.empty())
        QMetaObject::invokeMethod(QCoreApplication::instance(), runWaiting, Qt::QueuedConnection);
    waiting.push_back(std::move(work));
}
