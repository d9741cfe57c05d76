#include "features/plate_choice/XHPhoneVerifyViewController.h"

#include "features/plate_choice/AddContactViewController.h"
#include "platform/NavigationController.h"
#include "ui/Business.h"

XHPhoneVerifyViewController::XHPhoneVerifyViewController(const NumberChoice &choice)
    : CodeStepController({.title = "手机验证",
                          .phone = choice->owner.sjhm,
                          .functionId = businessOf(BusinessStyle::PlateChoice).gnid,
                          .submit = "下一步",
                          .fzjg = choice->office.fzjg,
                          .type = businessOf(BusinessStyle::PlateChoice).type,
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
