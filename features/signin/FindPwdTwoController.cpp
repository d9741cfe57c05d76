#include "features/signin/FindPwdTwoController.h"

#include "features/signin/FindPwdThreeController.h"
#include "features/signin/LoginRegisterManager.h"

FindPwdTwoController::FindPwdTwoController(const QString &phone)
    : CodeStepController({.title = "忘记密码",
                          .phone = phone,
                          .functionId = "9021",
                          .toasts = CodeToasts::RefusalsOnly,
                          .submit = "下一步"})
{
}

void FindPwdTwoController::submit(const QString &code)
{
    const auto proven = [this] {
        makeToast("验证完成");
        open(make<FindPwdThreeController>());
    };
    LoginRegisterManager::shared().findPwdSecondStep({.phoneCode = code}, awaited(proven, "验证中..."));
}
