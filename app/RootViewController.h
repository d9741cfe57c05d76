#pragma once

#include "platform/ViewController.h"
#include "ui/RootContainer.h"

class Window;

/// Holds the four tabs, and over them the sign-in screen or the lock.
class RootViewController : public ViewController, public RootContainer
{
public:
    void showController(Overlay overlay) override;
    void setupTabbarController() override;
    void selectTab(std::size_t index) override;
    void reloadHome() override;
    void showTimeOutGesture() override;
    void removeTimeOutGesture() override;
    void autoLogin() override;
    void signOut() override;
    void expectSession() override;

protected:
    std::vector<std::shared_ptr<ViewController>> shownChildren() const override;

private:
    void closeWhatLiesOverTabs();

    std::shared_ptr<TabBarController> tabs_;
    Overlay shown_ = Overlay::None;
    std::shared_ptr<ViewController> overlay_; // what shows it
    std::shared_ptr<Window> timeOutLock_;
};
