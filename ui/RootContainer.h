#pragma once

#include <memory>

class ViewController;

/// What lies over the tabs.
enum class Overlay { None, SignIn, Unlock, UnlockByFingerprint };

/// What screens may ask of the frame that holds them all. The app's root controller is the one that answers.
class RootContainer
{
public:
    static RootContainer &shared();
    virtual ~RootContainer();

    virtual void showController(Overlay overlay) = 0;
    /// Builds the four tabs anew; whatever was open in them is gone.
    virtual void setupTabbarController() = 0;
    virtual void selectTab(std::size_t index) = 0;
    /// Loads the home page's data again and puts up the buttons that the signed-in account has.
    virtual void reloadHome() = 0;

    /// Locks the app after a long time in the background, if somebody is signed in. A lock that is open begins anew.
    virtual void showTimeOutGesture() = 0;
    virtual void removeTimeOutGesture() = 0;

    /// Signs the stored user in without asking, then shows the tabs; when that fails, the sign-in screen.
    virtual void autoLogin() = 0;
    /// Forgets the signed-in user, builds the tabs for a guest and covers them with the sign-in screen.
    virtual void signOut() = 0;
    /// After a sign-in, the next lost session may be reported again.
    virtual void expectSession() = 0;

protected:
    RootContainer();
};
