#include "features/plate_choice/XHPhoneVerifyViewController.h"

#include "features/plate_choice/AddContactViewController.h"
#include "platform/NavigationController.h"
#include "ui/CommonManager.h"
#include "ui/Form.h"
#include "ui/PhoneCodeRow.h"
#include "ui/Text.h"

XHPhoneVerifyViewController::XHPhoneVerifyViewController(NumberChoice choice) : chooseNumModel_(std::move(choice))
{
    setTitle("手机验证");
}

void XHPhoneVerifyViewController::viewDidLoad()
{
    code_ = make<PhoneCodeRow>();
    code_->button()->onTap([this] { getPhoneCode(); });
    const auto form = add<Form>(view()->bounds());
    form->setSections(
        {{.rows = {code_},
          .title = QString("请输入%1收到的短信验证码").arg(hideSJHMSubString(chooseNumModel_->owner.sjhm))}});
    form->setSubmit("下一步", [this] { nextStep(); });
}

void XHPhoneVerifyViewController::back()
{
    navigationController()->popToRoot();
}

void XHPhoneVerifyViewController::getPhoneCode()
{
    code_->button()->send(*this, [choice = chooseNumModel_](const Answer<Nothing> &answer) {
        CommonManager::shared().phoneCode(choice->owner.sjhm, "1001", answer, choice->office.fzjg, "1");
    });
}

void XHPhoneVerifyViewController::nextStep()
{
    endEditing();
    if (!isValid(code_->text()))
        return makeToast("请输入验证码");
    ChooseCarNumManager::shared().confirmSmsCode(chooseNumModel_->office, code_->text(), awaited([this] {
                                                     open(make<AddContactViewController>(chooseNumModel_));
                                                 }));
}
