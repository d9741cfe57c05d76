#pragma once

/// The app goes behind other apps and comes back. Both are told through the NotificationCenter.
class AppLifecycle
{
public:
    static constexpr char didEnterBackground[] = "didEnterBackground";
    /// Its object is the time spent away: a double, in seconds.
    static constexpr char willEnterForeground[] = "willEnterForeground";

    /// From now on the system's word counts. Once, at the start of the app.
    static void watch();

    /// What watch() calls, for tests: nothing happens where the app is there already.
    static void enterBackground();
    static void enterForeground();
    static void enterForeground(double secondsAway);
};
