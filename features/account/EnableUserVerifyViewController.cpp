#include "features/account/EnableUserVerifyViewController.h"

#include "features/account/UserInfoCenterManager.h"
#include "ui/CommonManager.h"
#include "ui/Form.h"
#include "ui/PhoneCodeRow.h"
#include "ui/Text.h"

EnableUserVerifyViewController::EnableUserVerifyViewController(const QString &phone, std::function<void()> enabled)
    : phoneNum_(phone), enabled_(std::move(enabled))
{
    setTitle("启用账户");
}

void EnableUserVerifyViewController::viewDidLoad()
{
    code_ = make<PhoneCodeRow>();
    code_->button()->onTap([this] { getPhoneCode(); });
    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = {code_}, .title = "请输入" + hideSJHMSubString(phoneNum_) + "收到的短信验证码"}});
    form->setSubmit("验证", [this] { nextStep(); });
}

void EnableUserVerifyViewController::getPhoneCode()
{
    const auto ask = [phone = phoneNum_](const Answer<Nothing> &answer) {
        CommonManager::shared().phoneCode(phone, "9021", answer);
    };
    code_->button()->send(*this, ask, CodeToasts::RefusalsOnly);
}

void EnableUserVerifyViewController::nextStep()
{
    endEditing();
    if (!isValid(code_->text()))
        return makeToast("请输入手机验证码");
    UserInfoCenterManager::shared().enableSuspendedAccount(code_->text(), awaited([this] { enabled_(); }, "验证中..."));
}
