#include "features/signin/RegisterThreeViewController.h"

#include "features/signin/LoginRegisterManager.h"
#include "features/signin/signin.h"
#include "platform/NavigationController.h"
#include "ui/Toast.h"

RegisterThreeViewController::RegisterThreeViewController(const LoginRegisterModel &user)
    : CodeStepController(
          {.title = "个人用户注册", .phone = user.registerParam.sjhm, .functionId = "9020", .submit = "完成注册"}),
      user_(user)
{
}

void RegisterThreeViewController::submit(const QString &code)
{
    user_.phoneCode = code;
    makeToastActivity("注册中...");
    LoginRegisterManager::shared().registerThreeByUser(user_, whileOpen([this](const Reply<Nothing> &answer) {
                                                           hideToastActivity();
                                                           if (!answer.ok())
                                                               return makeToast(answer.message);
                                                           finishRegistration(*this, answer.message);
                                                       }));
}

void finishRegistration(const ViewController &screen, const QString &message)
{
    forgetStoredUser(Forget::User);
    screen.navigationController()->popToRoot();
    makeToastOnKeyWindow(message);
}
