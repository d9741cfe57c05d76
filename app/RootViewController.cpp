#include "app/RootViewController.h"

#include "app/BaseNotificationCenter.h"
#include "core/SecurityAuth.h"
#include "features/home/home.h"
#include "features/signin/signin.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "platform/Screen.h"
#include "platform/TabBarController.h"
#include "platform/Window.h"
#include "ui/BaseViewController.h"
#include "ui/CommonManager.h"
#include "ui/Toast.h"

namespace {

/// Stands in a tab whose feature is still to come.
class LaterScreen : public BaseViewController
{
public:
    explicit LaterScreen(const QString &title) { setTitle(title); }

protected:
    void viewDidLoad() override { showBlankViewWithMessage(*view(), "功能建设中"); }
};

std::shared_ptr<ViewController> later(const QString &title)
{
    return make<LaterScreen>(title);
}

Tab tab(const QString &title, const QString &picture, std::shared_ptr<ViewController> screen)
{
    return {make<NavigationController>(std::move(screen)), title, Image::named(picture),
            Image::named(picture + "_select")};
}

std::shared_ptr<ViewController> coverFor(Overlay overlay)
{
    switch (overlay) {
    case Overlay::None:
        return nullptr;
    case Overlay::SignIn:
        return make<NavigationController>(makeLoginViewController());
    case Overlay::Unlock:
        return make<NavigationController>(makeGesturePasswordController(LockOpening::AtStart));
    case Overlay::UnlockByFingerprint:
        return make<NavigationController>(makeGesturePasswordController(LockOpening::AfterSignIn));
    }
    return nullptr;
}

} // namespace

void RootViewController::showController(Overlay overlay)
{
    endEditing();
    if (const auto earlier = std::exchange(overlay_, coverFor(overlay)))
        earlier->removeFromParent();
    if (!overlay_)
        return;
    overlay_->setViewFrame(view()->bounds());
    view()->addSubview(overlay_->view());
    addChild(overlay_);
}

void RootViewController::setupTabbarController()
{
    if (presented())
        dismiss(false);
    if (tabs_)
        tabs_->removeFromParent();
    tabs_ = make<TabBarController>(std::vector{
        tab("首页", "home", makeHomepageViewController()),
        tab("指南", "directory", later("指南")),
        tab("推荐", "hot", makeHotMessageViewController()),
        tab("我的", "user", later("我的")),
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
    if (overlay_)
        shown.push_back(overlay_);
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
    if (isCovered())
        return;
    NotificationCenter::shared().post("kHideImageViewController");
    // An open alert belongs to the app behind the lock: nobody may read or answer it before it is unlocked.
    for (const auto &window : Screen::main().windows())
        if (window.get() != view()->window() && !window->isHidden())
            coveredAlerts_.push_back(window);
    for (const auto &alert : coveredAlerts_)
        alert->setHidden(true);
    timeOutLock_ = make<Window>();
    timeOutLock_->setRootViewController(
        make<NavigationController>(makeGesturePasswordController(LockOpening::AfterTimeOut)));
    timeOutLock_->makeVisible();
}

void RootViewController::removeTimeOutGesture()
{
    if (const auto lock = std::exchange(timeOutLock_, nullptr))
        lock->hide();
    for (const auto &alert : std::exchange(coveredAlerts_, {}))
        alert->setHidden(false);
}

void RootViewController::autoLogin()
{
    makeToastActivity(*view(), "登录中...");
    SecurityAuth::shared().restoreSession();
    signInSilently(whileOpen([this](const Reply<BaseUserLoginResultData> &reply) {
        hideToastActivity(*view());
        if (reply.ok()) {
            SecurityAuth::shared().loginFlag = true;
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
    for (const auto &alert : std::exchange(coveredAlerts_, {}))
        alert->hide();
    removeTimeOutGesture();
    SecurityAuth::shared().resetUserState();
    setupTabbarController();
    showController(Overlay::SignIn);
}

void RootViewController::expectSession()
{
    BaseNotificationCenter::instanceController().setExpireFlag(false);
}
