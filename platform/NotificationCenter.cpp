#include "platform/NotificationCenter.h"

static bool isSame(const std::weak_ptr<void> &a, const std::weak_ptr<void> &b)
{
    return !a.owner_before(b) && !b.owner_before(a);
}

NotificationCenter &NotificationCenter::shared()
{
    static NotificationCenter center;
    return center;
}

void NotificationCenter::post(const QString &name, const std::any &object)
{
    // A handler may add and remove observers: walk over a copy, and skip those that went meanwhile.
    const auto current = observers_;
    for (const auto &observer : current) {
        if (observer->removed || observer->name != name)
            continue;
        if (const auto owner = observer->owner.lock())
            observer->handler(object);
    }
}

void NotificationCenter::observe(std::weak_ptr<void> owner, const QString &name, Handler handler)
{
    removeIf([](const Observer &observer) { return observer.owner.expired(); });
    observers_.push_back(std::make_shared<Observer>(Observer{std::move(owner), name, std::move(handler)}));
}

void NotificationCenter::remove(const std::weak_ptr<void> &owner, const QString &name)
{
    removeIf([&](const Observer &observer) {
        return isSame(observer.owner, owner) && (name.isEmpty() || observer.name == name);
    });
}

template<class Condition>
void NotificationCenter::removeIf(Condition condition)
{
    std::erase_if(observers_, [&](const auto &observer) {
        observer->removed = condition(*observer);
        return observer->removed;
    });
}
