#pragma once

#include <memory>

class LaunchCover;
class RootViewController;
class Window;

/// Starts the app, in an order on which its parts rely, and follows it through background and foreground.
class AppDelegate
{
public:
    void start();
    /// The app was opened by an address of its own scheme.
    void handleUrl(const QString &url);

private:
    void startBehind(const std::shared_ptr<LaunchCover> &cover);
    void configAutoLogin();
    void uploadEarlierCrash();
    void locatePhone();
    void followLifecycle();

    std::shared_ptr<Window> window_;
    std::shared_ptr<RootViewController> root_;
    bool startsLocked_ = false;
};
