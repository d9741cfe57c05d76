#include "features/signin/FindPwdThreeController.h"

#include "features/signin/LoginRegisterManager.h"
#include "platform/NavigationController.h"
#include "ui/Form.h"
#include "ui/NewPasswordRows.h"

FindPwdThreeController::FindPwdThreeController()
{
    setTitle("忘记密码");
}

FindPwdThreeController::~FindPwdThreeController() = default;

void FindPwdThreeController::viewDidLoad()
{
    password_ = std::make_unique<NewPasswordRows>();
    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = {password_->password(), password_->repeat()}}});
    form->setSubmit(
        "确定", [this] { findMe(); }, passwordRule);
}

void FindPwdThreeController::findMe()
{
    endEditing();
    if (const QString fault = password_->fault(); !fault.isEmpty())
        return makeToast(fault);
    LoginRegisterManager::shared().findPwdThirdStep(
        {.password = password_->text()},
        submitted([this] { navigationController()->popToRoot(); }, "加载中...", "修改成功，请重新登录"));
}
