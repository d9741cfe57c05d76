#include "features/account/DeleteUserViewController.h"

#include "ui/PhoneCodeRow.h"
#include "ui/Text.h"

DeleteUserViewController::DeleteUserViewController()
    : EndAccountController({.title = "删除账户",
                            .functionId = "9013",
                            .submit = "确定",
                            .waiting = "删除中...",
                            .done = "删除完成",
                            .warning = {},
                            .showsName = false,
                            .request = &DeleteUserManager::deleteUser})
{
}

PauseUserViewController::PauseUserViewController()
    : EndAccountController(
          {.title = "暂停账户",
           .functionId = "9202",
           .submit = "暂停账户",
           .waiting = "暂停中...",
           .done = "暂停完成",
           .warning = "当您办理暂停用户业务以后，您将不能登录本系统，如需登录请到当地车管所办理激活用户业务。",
           .showsName = true,
           .request = &DeleteUserManager::zantingUser})
{
}

EndAccountController::EndAccountController(Ending ending) : ending_(std::move(ending))
{
    setTitle(ending_.title);
}

void EndAccountController::viewDidLoad()
{
    UserFactsController::viewDidLoad();
    codeView_ = make<PhoneCodeRow>("输入手机验证码", true);
    codeView_->sendFor(*this, ending_.functionId);
    std::vector<std::shared_ptr<TableCell>> rows{factRow("身份证明号码", identityNumber)};
    if (ending_.showsName)
        rows.push_back(factRow("姓名", name));
    rows.insert(rows.end(), {factRow("注册时间", registrationDay), factRow("手机号码", phone), codeView_});
    form_->setSections({{.rows = rows}});
    form_->setSubmit(
        ending_.submit, [this] { end(); }, ending_.warning);
}

void EndAccountController::end()
{
    endEditing();
    if (!isValid(codeView_->text()))
        return makeToast("请输入手机验证码");
    // After a success this screen is gone, and its user reads the words over the sign-in.
    auto answered = submitted([] {}, ending_.waiting);
    ending_.request(DeleteUserManager::shared(), codeView_->text(),
                    [answered, done = ending_.done](const Reply<Nothing> &reply) mutable {
                        if (reply.ok())
                            makeToastOnKeyWindow(done);
                        else
                            answered(reply);
                    });
}
