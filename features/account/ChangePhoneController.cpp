#include "features/account/ChangePhoneController.h"

#include "features/account/UserInfoCenterManager.h"
#include "ui/CommonManager.h"
#include "ui/Markup.h"
#include "ui/PhoneCodeRow.h"
#include "ui/Text.h"

namespace {

const QString phoneMissing = "请输入新的手机号码", codeMissing = "请输入手机验证码";

} // namespace

ChangePhoneController::ChangePhoneController(std::function<void(const QString &)> changed)
    : changed_(std::move(changed))
{
    setTitle("手机号码更改");
}

void ChangePhoneController::viewDidLoad()
{
    steps_ = make<TableCell>();
    steps_->setSelectionStyle(SelectionStyle::None);
    form_ = add<Form>(view()->bounds());
    askForOldPhone();
}

void ChangePhoneController::askForOldPhone()
{
    code_ = make<PhoneCodeRow>(codeMissing, true);
    code_->sendFor(*this, "9011");
    show("<font size=18 color='#2c66a8'>安全验证 > </font><font size=18 color='#333333'>修改绑定</font>",
         make<ValueRow>("原手机号", hideSJHMSubString(accountPhone())), "验证", [this] { checkMe(); });
}

void ChangePhoneController::askForNewPhone()
{
    newPhone_ = make<FieldRow>("新手机号", "请输入新手机号码", FieldKind::PhoneNumber);
    newPhone_->field()->setLimitsPastes(true);
    newPhone_->field()->onEdit([](const TextRange &, const QString &typed) { return isDigits(typed); });
    code_ = make<PhoneCodeRow>(codeMissing, true);
    code_->button()->onTap([this] { getPhoneBindCode(); });
    show("<font size=18 color='#000000'>安全验证 > </font><font size=18 color='#2c66a8'>修改绑定</font>", newPhone_,
         "绑定", [this] { changeMe(); });
}

void ChangePhoneController::show(const QString &steps, const std::shared_ptr<TableCell> &phone, const QString &submit,
                                 std::function<void()> action)
{
    steps_->textLabel()->setRuns(textRuns(steps));
    form_->setSections({{.rows = {steps_}}, {.rows = {phone, code_}}});
    form_->setSubmit(submit, std::move(action),
                     "温馨提示：修改用户注册手机号码将更新已关联的驾驶证档案和机动车档案中的手机号码。");
}

void ChangePhoneController::getPhoneBindCode()
{
    const QString phone = newPhone_->text();
    if (!isValid(phone))
        return makeToast(phoneMissing);
    code_->button()->send(
        *this, [phone](const Answer<Nothing> &answer) { CommonManager::shared().phoneCode(phone, "9012", answer); });
}

void ChangePhoneController::checkMe()
{
    endEditing();
    if (!isValid(code_->text()))
        return makeToast(codeMissing);
    UserInfoCenterManager::shared().checkPhoneCode(code_->text(), awaited([this] { askForNewPhone(); }, "验证中..."));
}

void ChangePhoneController::changeMe()
{
    endEditing();
    const QString phone = newPhone_->text();
    if (!isValid(phone))
        return makeToast(phoneMissing);
    if (!isMobileNumber(phone))
        return makeToast("手机号码格式错误");
    if (phone == accountPhone())
        return makeToast("新手机号码不能与原号码相同");
    if (!isValid(code_->text()))
        return makeToast(codeMissing);
    const auto bound = [this, phone] {
        if (changed_)
            changed_(phone);
        back();
    };
    UserInfoCenterManager::shared().updateUserPhone(phone, code_->text(), submitted(bound, "绑定中...", "绑定完成"));
}
