#pragma once

#include <any>

// App-wide notices from a sender to whoever listens, without either knowing the other.
class NotificationCenter
{
public:
    using Handler = std::function<void(const std::any &object)>;

    static NotificationCenter &shared();

    // Calls every handler of this name before it returns, in the order in which they were added.
    void post(const QString &name, const std::any &object = {});

    // The handler ends with its owner.
    void observe(std::weak_ptr<void> owner, const QString &name, Handler handler);

    // Without a name: everything that this owner observes.
    void remove(const std::weak_ptr<void> &owner, const QString &name = {});

private:
    struct Observer
    {
        std::weak_ptr<void> owner;
        QString name;
        Handler handler;
        bool removed = false;
    };

    template<class Condition>
    void removeIf(Condition condition);

    std::vector<std::shared_ptr<Observer>> observers_;
};
