#pragma once

#include "features/home/home.h"
#include "platform/NotificationCenter.h"
#include "tests/support/ScreenTest.h"

/// Starts on the real home page: what is bound and unbound comes back with its summary.
struct HomepageTest : ScreenTest
{
    int changes = 0; // of vehicles and licence, as told to the other screens
    const std::shared_ptr<int> listener = std::make_shared<int>();

    HomepageTest()
    {
        NotificationCenter::shared().observe(listener, "CarOrDriverChanged", [this](auto &) { ++changes; });
    }

    void start(const QString &who)
    {
        enterAs(who);
        window = make<Window>();
        window->setRootViewController(make<NavigationController>(makeHomepageViewController()));
        window->makeKeyAndVisible();
        reloadHomepage(top());
        ASSERT_TRUE(person.waitUntil([this] { return changes >= 2; }));
    }
    void start() { start(user); }

    /// Has the page show what the platform knows now.
    void reload()
    {
        const int before = changes;
        NotificationCenter::shared().post("kReloadHomeData");
        ASSERT_TRUE(person.waitUntil([&] { return changes > before; }));
        person.wait(0.1);
    }
};
