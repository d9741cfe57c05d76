#include "features/signin/signin.h"

#include "core/RememberMe.h"
#include "features/signin/ChangeGesturePwdController.h"
#include "features/signin/ChangePwdController.h"
#include "features/signin/GesturePasswordController.h"
#include "features/signin/LoginRegisterManager.h"
#include "features/signin/LoginViewController.h"
#include "ui/Alert.h"
#include "ui/CommonManager.h"
#include "ui/Text.h"
#include "ui/Toast.h"

std::shared_ptr<ViewController> makeLoginViewController()
{
    return make<LoginViewController>();
}

std::shared_ptr<ViewController> makeGesturePasswordController(LockOpening opening)
{
    return make<GesturePasswordController>(opening);
}

std::shared_ptr<ViewController> makeChangeGesturePwdController()
{
    return make<ChangeGesturePwdController>();
}

void changePassword(BaseViewController &from)
{
    from.open(make<ChangePwdController>());
}

void forgetStoredUser(Forget howMuch)
{
    // The password goes first: without it the next start signs nobody in, wherever this is cut off.
    RememberMe::deleteKeyChainByKey("qiropassword");
    RememberMe::setBoolRemembermeWithValue(false, "qiroIsAutologin");
    RememberMe::setObjectToRememberMeWithValue("", "qiroGesturePassword");
    SecurityAuth::shared().clearSession();
    if (howMuch == Forget::Password)
        return;
    const QString user = RememberMe::keyChainByKey("qiroUserid");
    RememberMe::deleteKeyChainByKey("qiroUserid");
    if (howMuch == Forget::User)
        return;
    RememberMe::removeDataForKey("qiroUserPhoto" + user);
    RememberMe::setBoolRemembermeWithValue(false, "qirolastlogin_gesture");
    for (const char *detail : {"qiroUserName", "qiroPhone"})
        RememberMe::setObjectToRememberMeWithValue("", detail);
}

/// The platform has no code of its own for it. Other refusals, of a busy server or for want of a picture code, say
/// nothing about what is stored.
static bool saysWrongPassword(const Reply<BaseUserLoginResultData> &reply)
{
    static const QRegularExpression wrong("(密码|用户|账号|账户|帐号|帐户).*(错误|有误|不正确|不匹配|不符|不存在)");
    return reply.codeIndex == ResultCodeList::NotFound && wrong.match(reply.message).hasMatch() &&
           !reply.message.contains("验证码");
}

void signInSilently(Answer<BaseUserLoginResultData> result)
{
    const Authentication stored{.username = RememberMe::keyChainByKey("qiroUserid"),
                                .password = RememberMe::keyChainByKey("qiropassword")};
    LoginRegisterManager::shared().login(stored, [result = std::move(result)](const auto &reply) {
        // Each further try would count against the account.
        if (saysWrongPassword(reply))
            forgetStoredUser(Forget::Password);
        result(reply);
    });
}

void askForUpdate(const QString &message)
{
    showAlert({.title = "提示", .text = message, .buttons = {"更新版本"}, .answer = [](int) {
                   CommonManager::shared().openStorePage();
               }});
}

void findAccountServer(const QString &identityNumber, const QString &name, Answer<Nothing> result)
{
    LoginRegisterManager::shared().findAccountServer({.yhdh = identityNumber, .xm = name}, std::move(result));
}
