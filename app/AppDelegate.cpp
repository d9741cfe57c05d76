#include "app/AppDelegate.h"

#include "app/BaseNotificationCenter.h"
#include "app/CrashRecord.h"
#include "app/LaunchPictures.h"
#include "app/RootViewController.h"
#include "core/HTTPClientManager.h"
#include "core/RememberMe.h"
#include "core/SecurityAuth.h"
#include "features/home/home.h"
#include "features/regions/BaiduLocationManager.h"
#include "features/regions/LocalCitySelection.h"
#include "features/regions/regions.h"
#include "features/signin/signin.h"
#include "platform/AppLifecycle.h"
#include "platform/Keychain.h"
#include "platform/NotificationCenter.h"
#include "platform/Screen.h"
#include "platform/Timer.h"
#include "platform/WebView.h"
#include "platform/Window.h"
#include "ui/Alert.h"
#include "ui/CommonManager.h"
#include "ui/Text.h"

namespace {
const QString deviceInfoSent = "qiro_key_deviceinfo_sent";

void uploadDeviceInfoOnce(const std::optional<Coordinate> &place)
{
    if (RememberMe::getBoolFromRememberMeByKey(deviceInfoSent))
        return;
    CommonManager::shared().uploadDeviceInfo(place, [](const Reply<Nothing> &reply) {
        if (reply.ok())
            RememberMe::setBoolRemembermeWithValue(true, deviceInfoSent);
    });
}

void showQuestion(const PageQuestion &question)
{
    const QStringList buttons = question.mayRefuse ? QStringList{"取消", "确定"} : QStringList{"确定"};
    // Under the name of its host: a page must not speak as the app.
    showAlert({.title = question.host, .text = question.text, .buttons = buttons, .answer = [=](int index) {
                   question.answer(buttons[index] == "确定");
               }});
}

void tellOfWaitingSecrets()
{
    showAlert({.text = "系统密钥库没有打开，已保存的登录信息暂时无法读取，本次的登录和设置也不会保存。"
                       "打开密钥库后请重新启动；如果密钥已丢失，可以清除后重新登录。",
               .buttons = {"清除", "知道了"},
               .answer = [](int index) {
                   if (index == 0)
                       Keychain::discardWaiting();
               }});
}
} // namespace

void AppDelegate::start()
{
    const auto cover = coverWithLaunchPicture();
    Screen::main().showAtOnce();
    // The secret store may ask its owner first: the launch picture waits with him.
    Keychain::open([this, cover](bool isOpen) {
        startBehind(cover);
        if (!isOpen)
            tellOfWaitingSecrets();
    });
}

void AppDelegate::startBehind(const std::shared_ptr<LaunchCover> &cover)
{
    RememberMe::forgetBareNames();
    window_ = make<Window>();
    root_ = make<RootViewController>();
    window_->setRootViewController(root_);
    window_->makeKeyAndVisible();
    HTTPClientManager::shared();
    recordCrashes();
    uploadEarlierCrash();
    startMapKit();
    BaseNotificationCenter::instanceController().start();
    locatePhone();
    configAutoLogin();
    receiveMessages();
    followLifecycle();
    WebView::onQuestion(showQuestion);
    showLaunchPictures(cover, [locked = startsLocked_] {
        if (locked)
            NotificationCenter::shared().post("showverifytouchid");
    });
}

void AppDelegate::configAutoLogin()
{
    const bool remembersUser = isValid(RememberMe::keyChainByKey("qiroUserid")) &&
                               isValid(RememberMe::keyChainByKey("qiropassword")) &&
                               RememberMe::getBoolFromRememberMeByKey("qiroIsAutologin");
    root_->setupTabbarController();
    if (remembersUser) {
        SecurityAuth::shared().restoreSession();
        startsLocked_ = true;
        root_->showController(Overlay::Unlock);
    } else if (LocalCitySelection::isComplete()) {
        root_->reloadHome();
    } else {
        root_->showController(Overlay::SignIn);
    }
}

void AppDelegate::uploadEarlierCrash()
{
    const QString record = earlierCrash();
    if (record.isEmpty())
        return;
    CommonManager::shared().uploadCrash(record, [](const Reply<Nothing> &reply) {
        if (reply.ok())
            forgetCrash();
    });
}

/// Lists of offices and stations find the place at the location service. The first frames come before it.
void AppDelegate::locatePhone()
{
    runLater(1, [] {
        BaiduLocationManager::shareLocation().getLocation([](const std::optional<Address> &address, const QString &) {
            uploadDeviceInfoOnce(address ? std::optional(address->location) : std::nullopt);
        });
    });
}

void AppDelegate::followLifecycle()
{
    auto &notices = NotificationCenter::shared();
    notices.observe(root_, AppLifecycle::didEnterBackground,
                    [](const auto &) { NotificationCenter::shared().post("kHideImageViewController"); });
    notices.observe(root_, AppLifecycle::willEnterForeground, [this](const std::any &secondsAway) {
        if (std::any_cast<double>(secondsAway) >= lockAfterSeconds)
            root_->showTimeOutGesture();
    });
    AppLifecycle::watch();
}

void AppDelegate::handleUrl(const QString &url)
{
    // Payment, map and share apps return this way; each listens for what is its own.
    if (QUrl(url).scheme() == u"qiro58858")
        NotificationCenter::shared().post("openedByUrl", url);
}
