#include "ui/CodeStepController.h"

#include "ui/CommonManager.h"
#include "ui/Form.h"
#include "ui/PhoneCodeRow.h"
#include "ui/Text.h"

CodeStepController::CodeStepController(CodeStep step) : step_(std::move(step))
{
    setTitle(step_.title);
}

void CodeStepController::viewDidLoad()
{
    code_ = make<PhoneCodeRow>();
    code_->button()->onTap([this] { sendCode(); });
    const QString title = "请输入%1收到的短信验证码";
    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = {code_}, .title = title.arg(hideSJHMSubString(step_.phone))}});
    form->setSubmit(step_.submit, [this] { checkCode(); });
}

void CodeStepController::sendCode()
{
    const auto send = [this](const Answer<Nothing> &answer) {
        CommonManager::shared().phoneCode(step_.phone, step_.functionId, answer, step_.fzjg, step_.type);
    };
    code_->button()->send(*this, send, step_.toasts);
}

void CodeStepController::checkCode()
{
    endEditing();
    if (!isValid(code_->text()))
        return makeToast(step_.missing);
    submit(code_->text());
}
