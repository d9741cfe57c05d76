#include "features/account/EnableUserViewController.h"

#include "features/account/EnableUserVerifyViewController.h"
#include "features/account/UserInfoCenterManager.h"
#include "platform/NavigationController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/NewPasswordRows.h"
#include "ui/RootContainer.h"
#include "ui/Text.h"
#include "ui/Toast.h"

void EnableUserViewController::viewDidLoad()
{
    id_ = make<FieldRow>("证件号码", "请输入证件号码", FieldKind::IdentityNumber);
    name_ = make<FieldRow>("姓名", "请输入姓名");
    pwd_ = make<FieldRow>("登录密码", "请输入登录密码", FieldKind::Password);
    phone_ = make<FieldRow>("手机号码", "请输入手机号码", FieldKind::PhoneNumber);
    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = {id_, name_, pwd_, phone_}}});
    form->setSubmit(
        "下一步", [this] { nextStep(); }, "用户注册时登记的手机号码。");
}

void EnableUserViewController::viewWillAppear(bool)
{
    paused_.reset();
}

void EnableUserViewController::back()
{
    paused_.reset();
    BaseViewController::back();
}

QString EnableUserViewController::fault() const
{
    if (!isValid(id_->text()))
        return "请输入证件号码";
    if (!chk18PaperId(trim(id_->text())))
        return "证件号码格式不正确";
    if (!isValid(name_->text()))
        return "请输入姓名";
    if (const QString fault = passwordFault(pwd_->text(), "请输入登录密码"); !fault.isEmpty())
        return fault;
    if (!isValid(phone_->text()))
        return "请输入手机号码";
    return isMobileNumber(phone_->text()) ? QString() : "手机号码格式错误";
}

void EnableUserViewController::nextStep()
{
    endEditing();
    if (const QString text = fault(); !text.isEmpty())
        return makeToast(text);
    paused_.reset();
    paused_.emplace();
    const auto answered = [this](const Reply<QString> &reply) {
        if (reply.ok())
            return verifyPhone(reply.data);
        paused_.reset();
        makeToast(reply.message);
    };
    UserInfoCenterManager::shared().verifyPwdInfo(
        {.yhdh = uppercase(trim(id_->text())), .xm = name_->text(), .sjhm = phone_->text(), .password = pwd_->text()},
        awaited(answered, "验证中..."));
}

void EnableUserViewController::verifyPhone(const QString &phone)
{
    open(make<EnableUserVerifyViewController>(phone, [this] { finish(); }));
    makeToastOnKeyWindow("验证完成");
}

void EnableUserViewController::finish()
{
    paused_.reset();
    navigationController()->popToRoot();
    if (!SecurityAuth::shared().loginFlag)
        RootContainer::shared().showController(Overlay::SignIn);
}
