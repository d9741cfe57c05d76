#pragma once

#include "features/signin/signin.h"
#include "platform/ViewController.h"
#include "ui/RootContainer.h"

class Window;

/// Holds the four tabs and the sign-in screen over them. Each lock stands in a window over all that, alerts included.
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
    void lock(LockOpening opening);
    void unlock();
    void closeWhatLiesOverTabs();
    void removeToasts();

    std::shared_ptr<TabBarController> tabs_;
    std::shared_ptr<ViewController> signIn_;
    std::shared_ptr<Window> lock_;
    bool holdsBackTabs_ = false; // the lock has not yet let anybody in since the start or the sign-in
};
