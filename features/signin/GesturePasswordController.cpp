#include "features/signin/GesturePasswordController.h"

#include "core/RememberMe.h"
#include "features/signin/ChangeGesturePwdController.h"
#include "features/signin/FingerprintPasswordViewController.h"
#include "features/signin/GesturePasswordView.h"
#include "features/signin/TentacleView.h"
#include "platform/Device.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "platform/Screen.h"
#include "platform/Window.h"
#include "ui/Colors.h"
#include "ui/Device.h"
#include "ui/RootContainer.h"
#include "ui/Text.h"
#include "ui/Toast.h"

namespace {

const QString patternKey = "qiroGesturePassword", autoLoginKey = "qiroIsAutologin",
              lastByPatternKey = "qirolastlogin_gesture";
constexpr int fewestButtons = 4;

QString storedPattern()
{
    return filterValidStr(RememberMe::getObjectFromRememberMeByKey(patternKey).toString());
}

bool hasFingerprintSensor()
{
    return isSupportFingerPrint(Device::current().model);
}

/// The password goes first: without it the next start signs nobody in, wherever this is cut off.
void signOut()
{
    RememberMe::setKeyChainWithValue("", "qiropassword");
    RememberMe::setBoolRemembermeWithValue(false, autoLoginKey);
    RememberMe::setObjectToRememberMeWithValue("", patternKey);
    RootContainer::shared().signOut();
}

void signOutAndForgetUser()
{
    signOut();
    RememberMe::setKeyChainWithValue("", "qiroUserid");
}

} // namespace

GesturePasswordController::GesturePasswordController(LockOpening opening) : opening_(opening) {}

GesturePasswordController::GesturePasswordController(std::function<void()> changed) : changed_(std::move(changed)) {}

void GesturePasswordController::viewDidLoad()
{
    view()->setBackgroundColor(qiroBlueColor());
    if (changed_)
        return askForNewPattern();
    if (!storedPattern().isEmpty())
        askForPattern();
    else if (opening_ == LockOpening::AfterSignIn)
        askForNewPattern();
    else if (!Fingerprint::isAvailable())
        return runLater(0, whileOpen(signOut)); // the frame is still busy showing this screen
    offerFingerprint();
    NotificationCenter::shared().observe(weak_from_this(), "showverifytouchid", [this](const auto &) {
        if (fingerprintPasswordViewCtrl_ && Fingerprint::isAvailable())
            fingerprintPasswordViewCtrl_->openPrompt();
    });
}

void GesturePasswordController::viewWillAppear(bool animated)
{
    navigationController()->setNavigationBarHidden(true, animated);
}

void GesturePasswordController::viewWillDisappear(bool animated)
{
    navigationController()->setNavigationBarHidden(false, animated);
}

void GesturePasswordController::askForPattern()
{
    addPad();
    gesturePasswordView_->onPattern([this](const QString &pattern) { return verification(pattern); });
}

void GesturePasswordController::askForNewPattern()
{
    previousString_.clear();
    addPad();
    gesturePasswordView_->onPattern([this](const QString &pattern) { return resetPassword(pattern); });
    gesturePasswordView_->preview({});
    gesturePasswordView_->say("绘制解锁图案");
    if (changed_ || !hasFingerprintSensor())
        gesturePasswordView_->hideAccount();
}

void GesturePasswordController::addPad()
{
    removePad();
    const OtherWay otherUser{"其他用户登录", signOut};
    if (hasFingerprintSensor())
        gesturePasswordView_ =
            add<GesturePasswordView>(otherUser, OtherWay{"指纹登录", [this] { showFingerprint(0.1); }});
    else
        gesturePasswordView_ = add<GesturePasswordView>(OtherWay{"忘记手势密码", [this] { forget(); }}, otherUser);
}

void GesturePasswordController::removePad()
{
    if (const auto pad = std::exchange(gesturePasswordView_, nullptr))
        pad->removeFromSuperview();
}

bool GesturePasswordController::verification(const QString &pattern)
{
    if (pattern == storedPattern()) {
        gesturePasswordView_->say("输入正确", patternColor(true));
        RememberMe::setBoolRemembermeWithValue(true, lastByPatternKey);
        loadHomeView();
        return true;
    }
    if (--triesLeft_ == 0) {
        signOut();
        makeToastOnKeyWindow("手势密码不正确,请重新登录");
        return false;
    }
    gesturePasswordView_->clearPattern();
    gesturePasswordView_->complain(QString("手势密码错误,还剩%1次机会").arg(triesLeft_));
    return false;
}

bool GesturePasswordController::resetPassword(const QString &pattern)
{
    if (previousString_.isEmpty())
        return takeFirstDrawing(pattern);
    if (pattern != std::exchange(previousString_, {})) {
        gesturePasswordView_->clearPattern();
        gesturePasswordView_->complain("与上次绘制图案不一致，请重新开始");
        gesturePasswordView_->preview({});
        return false;
    }
    RememberMe::setObjectToRememberMeWithValue(pattern, patternKey);
    RememberMe::setBoolRemembermeWithValue(true, lastByPatternKey);
    gesturePasswordView_->say("绘制成功", patternColor(true));
    loadHomeView();
    return true;
}

bool GesturePasswordController::takeFirstDrawing(const QString &pattern)
{
    if (pattern.size() < fewestButtons) {
        makeToast("图案太简单，请至少连接4个点");
        return false;
    }
    previousString_ = pattern;
    gesturePasswordView_->clearPattern();
    gesturePasswordView_->say("确认解锁图案");
    gesturePasswordView_->preview(pattern);
    return true;
}

void GesturePasswordController::offerFingerprint()
{
    const bool prefersPattern = gesturePasswordView_ && RememberMe::getBoolFromRememberMeByKey(lastByPatternKey);
    if (!Fingerprint::isAvailable() || prefersPattern)
        return;
    showFingerprint(opening_ == LockOpening::AtStart ? std::nullopt : std::optional(0.5));
}

void GesturePasswordController::showFingerprint(std::optional<double> secondsToPrompt)
{
    hideFingerprint();
    fingerprintPasswordViewCtrl_ =
        make<FingerprintPasswordViewController>([this] { acceptFingerprint(); }, besidesFingerprint());
    fingerprintPasswordViewCtrl_->setViewFrame(Screen::main().points());
    view()->addSubview(fingerprintPasswordViewCtrl_->view());
    addChild(fingerprintPasswordViewCtrl_);
    if (secondsToPrompt)
        prompt_ = Timer::once(*secondsToPrompt, [this] { fingerprintPasswordViewCtrl_->openPrompt(); });
}

void GesturePasswordController::hideFingerprint()
{
    prompt_.stop();
    if (const auto covering = std::exchange(fingerprintPasswordViewCtrl_, nullptr))
        covering->removeFromParent();
}

OtherWay GesturePasswordController::besidesFingerprint()
{
    const bool padLeadsIn =
        gesturePasswordView_ && (!storedPattern().isEmpty() || !RememberMe::getBoolFromRememberMeByKey(autoLoginKey));
    if (padLeadsIn)
        return {"使用手势密码", [this] { hideFingerprint(); }};
    return {"其他用户登录", signOutAndForgetUser};
}

void GesturePasswordController::acceptFingerprint()
{
    if (opening_ != LockOpening::AfterTimeOut)
        RememberMe::setBoolRemembermeWithValue(false, lastByPatternKey);
    loadHomeView();
}

void GesturePasswordController::loadHomeView()
{
    if (changed_)
        return changed_();
    RememberMe::setBoolRemembermeWithValue(true, autoLoginKey);
    RootContainer &root = RootContainer::shared();
    switch (opening_) {
    case LockOpening::AtStart:
        return root.autoLogin();
    case LockOpening::AfterSignIn:
        return root.showController(Overlay::None);
    case LockOpening::AfterTimeOut:
        return root.removeTimeOutGesture();
    }
}

void GesturePasswordController::forget()
{
    navigationController()->push(make<ChangeGesturePwdController>([this] { askForNewPattern(); }));
}
