#include "features/account/EnableUserVerifyViewController.h"

#include "features/account/UserInfoCenterManager.h"

EnableUserVerifyViewController::EnableUserVerifyViewController(const QString &phone, std::function<void()> enabled)
    : CodeStepController({.title = "启用账户",
                          .phone = phone,
                          .functionId = "9021",
                          .toasts = CodeToasts::RefusalsOnly,
                          .submit = "验证"}),
      enabled_(std::move(enabled))
{
}

void EnableUserVerifyViewController::submit(const QString &code)
{
    UserInfoCenterManager::shared().enableSuspendedAccount(
        code, submitted([this] { enabled_(); }, "验证中...", "恭喜您，账号启用成功！"));
}
