#include "features/signin/RegisterThreeViewController.h"

#include "features/signin/LastStep.h"
#include "features/signin/LoginRegisterManager.h"

RegisterThreeViewController::RegisterThreeViewController(const LoginRegisterModel &user)
    : CodeStepController(
          {.title = "个人用户注册", .phone = user.registerParam.sjhm, .functionId = "9020", .submit = "完成注册"}),
      user_(user)
{
}

void RegisterThreeViewController::submit(const QString &code)
{
    user_.phoneCode = code;
    LoginRegisterManager::shared().registerThreeByUser(
        user_, submitted([this] { finishRegistration(*this); }, "注册中...", "%1"));
}
