#include "features/plate_choice/XHPhoneVerifyViewController.h"

#include "features/plate_choice/AddContactViewController.h"
#include "platform/NavigationController.h"

XHPhoneVerifyViewController::XHPhoneVerifyViewController(const NumberChoice &choice)
    : CodeStepController({.title = "手机验证",
                          .phone = choice->owner.sjhm,
                          .functionId = "1001",
                          .submit = "下一步",
                          .fzjg = choice->office.fzjg,
                          .type = "1",
                          .missing = "请输入验证码"}),
      chooseNumModel_(choice)
{
}

void XHPhoneVerifyViewController::back()
{
    navigationController()->popToRoot();
}

void XHPhoneVerifyViewController::submit(const QString &code)
{
    const auto proven = [this] { open(make<AddContactViewController>(chooseNumModel_)); };
    ChooseCarNumManager::shared().confirmSmsCode(chooseNumModel_->office, code, awaited(proven));
}
