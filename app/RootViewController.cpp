#include "app/RootViewController.h"

#include "app/BaseNotificationCenter.h"
#include "core/SecurityAuth.h"
#include "features/account/account.h"
#include "features/home/home.h"
#include "features/regions/regions.h"
#include "features/signin/signin.h"
#include "platform/IconBadge.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "platform/RemoteImage.h"
#include "platform/Screen.h"
#include "platform/TabBarController.h"
#include "platform/WebView.h"
#include "platform/Window.h"
#include "ui/Panel.h"
#include "ui/Toast.h"

namespace {

Tab tab(const QString &title, const QString &picture, std::shared_ptr<ViewController> screen)
{
    return {make<NavigationController>(std::move(screen)), title, Image::named(picture),
            Image::named(picture + "_select")};
}

} // namespace

void RootViewController::showController(Overlay overlay)
{
    endEditing();
    Screen::main().ignoreSecondTap();
    unlock();
    if (const auto earlier = std::exchange(signIn_, nullptr))
        earlier->removeFromParent();
    switch (overlay) {
    case Overlay::None:
        return;
    case Overlay::SignIn:
        signIn_ = make<NavigationController>(makeLoginViewController());
        signIn_->setViewFrame(view()->bounds());
        view()->addSubview(signIn_->view());
        return addChild(signIn_);
    case Overlay::Unlock:
        return lock(LockOpening::AtStart);
    case Overlay::UnlockByFingerprint:
        removeToasts(); // "please sign in" would come up again once the lock is open
        return lock(LockOpening::AfterSignIn);
    }
}

void RootViewController::lock(LockOpening opening)
{
    unlock();
    holdsBackTabs_ = opening != LockOpening::AfterTimeOut;
    lock_ = make<Window>(lockLevel);
    lock_->setRootViewController(make<NavigationController>(makeGesturePasswordController(opening)));
    lock_->makeKeyAndVisible();
}

void RootViewController::unlock()
{
    holdsBackTabs_ = false;
    if (const auto lock = std::exchange(lock_, nullptr)) {
        lock->hide();
        NotificationCenter::shared().post("kUnlocked");
    }
}

void RootViewController::setupTabbarController()
{
    if (presented())
        dismiss(false);
    if (tabs_)
        tabs_->removeFromParent();
    tabs_ = make<TabBarController>(std::vector{
        tab("首页", "home", makeHomepageViewController()),
        tab("指南", "directory", makeDirectoryViewController()),
        tab("推荐", "hot", makeHotMessageViewController()),
        tab("我的", "user", makeUserViewController()),
    });
    tabs_->setViewFrame(view()->bounds());
    view()->insertSubview(tabs_->view(), 0);
    addChild(tabs_);
}

std::vector<std::shared_ptr<ViewController>> RootViewController::shownChildren() const
{
    std::vector<std::shared_ptr<ViewController>> shown;
    if (tabs_)
        shown.push_back(tabs_);
    if (signIn_)
        shown.push_back(signIn_);
    return shown;
}

void RootViewController::selectTab(std::size_t index)
{
    tabs_->setSelectedIndex(index);
}

void RootViewController::reloadHome()
{
    const auto &home = static_cast<NavigationController &>(*tabs_->tabs().front().controller);
    reloadHomepage(*home.viewControllers().front());
}

void RootViewController::showTimeOutGesture()
{
    if (signIn_ || !(holdsBackTabs_ || SecurityAuth::shared().loginFlag))
        return;
    NotificationCenter::shared().post("kHideImageViewController");
    // An open lock begins anew: whoever was about to pass it, or to draw a new pattern, may have gone.
    if (!holdsBackTabs_)
        return lock(LockOpening::AfterTimeOut);
    SecurityAuth::shared().abandonSignIn();
    lock(LockOpening::AtStart);
    NotificationCenter::shared().post("showverifytouchid");
}

void RootViewController::removeTimeOutGesture()
{
    unlock();
}

void RootViewController::autoLogin()
{
    // The answer opens the lock that waits for it, not one that has taken its place since.
    ViewController &asked = lock_ ? *lock_->rootViewController() : *this;
    makeToastActivity(*asked.view(), "登录中...");
    SecurityAuth::shared().restoreSession();
    signInSilently(asked.whileOpen([this](const Reply<BaseUserLoginResultData> &reply) {
        if (reply.ok()) {
            expectSession();
            reloadHome();
            showController(Overlay::None);
            return NotificationCenter::shared().post("kReloadHomeDataAnimate");
        }
        signOut();
        if (reply.codeIndex == ResultCodeList::MustUpdate)
            askForUpdate(reply.message);
        else
            makeToastOnKeyWindow(reply.message);
    }));
}

void RootViewController::signOut()
{
    closeWhatLiesOverTabs();
    SecurityAuth::shared().becomeGuest();
    WebView::forgetVisitor();
    forgetPictures();
    setIconBadge(0);
    setupTabbarController();
    showController(Overlay::SignIn);
}

void RootViewController::closeWhatLiesOverTabs()
{
    closeAllPanels();
    unlock();
    removeToasts();
}

/// Pictures lie there too, beside this controller's view.
void RootViewController::removeToasts()
{
    for (const auto views = view()->window()->subviews(); const auto &other : views)
        if (other != view())
            other->removeFromSuperview();
}

void RootViewController::expectSession()
{
    BaseNotificationCenter::instanceController().setExpireFlag(false);
}
