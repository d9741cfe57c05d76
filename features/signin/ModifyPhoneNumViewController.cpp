#include "features/signin/ModifyPhoneNumViewController.h"

#include "features/signin/IdentityManager.h"
#include "features/signin/LastStep.h"
#include "features/signin/RegisterTwoController.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "ui/CommonManager.h"
#include "ui/Form.h"
#include "ui/PhoneCodeRow.h"
#include "ui/Text.h"
#include "ui/Toast.h"

static const QString wrongNumber = "请输入正确的手机号码";

ModifyPhoneNumViewController::ModifyPhoneNumViewController(RegisterType registerStyle, QString defaultPhoneNum)
    : registerStyle_(registerStyle), defaultPhoneNum_(std::move(defaultPhoneNum))
{
    setTitle("手机号码更改");
}

void ModifyPhoneNumViewController::viewDidLoad()
{
    phone_ = make<FieldRow>("新手机号", "请输入新手机号码", FieldKind::PhoneNumber);
    phone_->field()->setText(defaultPhoneNum_);
    code_ = make<PhoneCodeRow>();
    code_->button()->onTap([this] { sendCode(); });
    const QString hint = "温馨提示：新手机号码将替换已关联的%1档案中的手机号码。";
    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = {phone_, code_}}});
    form->setSubmit(
        "修改并完成注册", [this] { submit(); },
        hint.arg(registerStyle_ == RegisterType::VehicleOwner ? "机动车" : "驾驶证"));
}

void ModifyPhoneNumViewController::sendCode()
{
    endEditing();
    if (!isMobileNumber(phone_->text()))
        return makeToast(wrongNumber);
    const auto send = [phone = phone_->text()](const Answer<Nothing> &answer) {
        CommonManager::shared().phoneCode(phone, "9020", answer);
    };
    code_->button()->send(*this, send, CodeToasts::RefusalsOnly);
}

QString ModifyPhoneNumViewController::fault() const
{
    constexpr int codeLength = 6;
    if (!isMobileNumber(phone_->text()))
        return wrongNumber;
    if (!isValid(code_->text()))
        return "请输入手机验证码";
    return code_->text().size() < codeLength ? "验证码必须是6位数的数字" : QString();
}

void ModifyPhoneNumViewController::submit()
{
    endEditing();
    if (const QString text = fault(); !text.isEmpty())
        return makeToast(text);
    IdentityManager::shared().modifyPhoneNum(
        phone_->text(), code_->text(),
        submitted([this](const Reply<Nothing> &answer) { take(answer); }, "提交中...", "%1"));
}

void ModifyPhoneNumViewController::take(const Reply<Nothing> &answer)
{
    if (answer.ok())
        return finishRegistration(*this);
    if (answer.codeIndex != PhoneChanged)
        return makeToast(answer.message);
    NotificationCenter::shared().post("changePhoneNum", phone_->text());
    back();
    makeToastOnKeyWindow(answer.message);
}

void ModifyPhoneNumViewController::back()
{
    NavigationController &navigation = *navigationController();
    if (const auto step = navigation.find<RegisterTwoController>())
        navigation.popTo(*step);
    else
        BaseViewController::back();
}
