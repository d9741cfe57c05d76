#include "features/signin/ChangePwdController.h"

#include "core/RememberMe.h"
#include "features/signin/LoginRegisterManager.h"
#include "ui/Alert.h"
#include "ui/Form.h"
#include "ui/RootContainer.h"

void ChangePwdController::viewDidLoad()
{
    old_ = make<FieldRow>("原密码", "请输入原密码", FieldKind::Password);
    new_.emplace(NewPasswordTexts{.repeatMissing = {}}, old_);
    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = {old_, new_->password(), new_->repeat()}}});
    form->setSubmit(
        "确定", [this] { changeMe(); }, passwordRule);
}

QString ChangePwdController::fault() const
{
    if (!isValid(old_->text()))
        return "请输入原密码";
    if (!wasSent_ && old_->text() != RememberMe::keyChainByKey("qiropassword"))
        return "用户输入的原密码错误";
    if (const QString fault = new_->fault(); !fault.isEmpty())
        return fault;
    return new_->text() == old_->text() ? "新密码不能与旧密码相同" : QString();
}

void ChangePwdController::changeMe()
{
    endEditing();
    if (const QString text = fault(); !text.isEmpty())
        return makeToast(text);
    wasSent_ = true;
    // The old password is void from then on, whether or not this screen is still open.
    auto answered = submitted([] {}, "修改中...");
    LoginRegisterManager::shared().changePwd(
        {.oldpasswd = old_->text(), .newpasswd1 = new_->text(), .newpasswd2 = new_->repeat()->text()},
        [answered](const Reply<Nothing> &reply) mutable {
            if (reply.ok()) {
                RootContainer::shared().signOut();
                return makeToastOnKeyWindow("修改成功，请重新登录");
            }
            answered(reply.isUnknown ? Reply<Nothing>() : reply); // that is said with a question
            if (reply.isUnknown)
                confirm("密码可能已经修改，是否重新登录？", [] { RootContainer::shared().signOut(); });
        });
}
