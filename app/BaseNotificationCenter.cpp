#include "app/BaseNotificationCenter.h"

#include "core/SecurityAuth.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"
#include "ui/RootContainer.h"

BaseNotificationCenter &BaseNotificationCenter::instanceController()
{
    static BaseNotificationCenter center;
    return center;
}

void BaseNotificationCenter::start()
{
    auto &notices = NotificationCenter::shared();
    notices.observe(owner_, "toReLogin", [this](const auto &) { reportSession("登录已过期，请重新登录"); });
    notices.observe(owner_, "OthersToReLogin",
                    [this](const auto &) { reportSession("您的账号已在其他设备上登录，请重新登录"); });
    notices.observe(owner_, "toSetWIFI", [this](const auto &) { reportNetwork(); });
    notices.observe(owner_, "networkIsBack",
                    [](const auto &) { NotificationCenter::shared().post("kReloadHomeDataAnimate"); });
}

void BaseNotificationCenter::reportSession(const char *message)
{
    // Several requests may learn of the same lost session, and a guest has none to lose.
    if (sessionReported_ || !SecurityAuth::shared().loginFlag)
        return;
    sessionReported_ = true;
    NotificationCenter::shared().post("kHideImageViewController");
    showAlert({.text = message, .answer = [](int) { RootContainer::shared().signOut(); }});
}

void BaseNotificationCenter::reportNetwork()
{
    if (std::exchange(networkReported_, true))
        return;
    showAlert({.text = "网络连接不可用，请检查网络设置", .closed = [this] { networkReported_ = false; }});
}
