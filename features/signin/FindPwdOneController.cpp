#include "features/signin/FindPwdOneController.h"

#include "features/signin/AccountField.h"
#include "features/signin/FindPwdTwoController.h"
#include "features/signin/LoginRegisterManager.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

FindPwdOneController::FindPwdOneController(const AccountField &signIn) : number_(make<AccountField>())
{
    number_->takeOver(signIn);
    setTitle("忘记密码");
}

void FindPwdOneController::viewDidLoad()
{
    constexpr int longestName = 18;
    name_ = make<FieldRow>("姓名", "请输入姓名");
    name_->field()->setTypingLimit(longestName);
    name_->field()->setLimitsPastes(true);
    number_->setLimitsPastes(true);
    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = {make<FieldRow>("证明号码", number_), name_}}});
    form->setSubmit("下一步", [this] { nextStep(); });
}

void FindPwdOneController::nextStep()
{
    endEditing();
    if (!isValid(number_->userId()))
        return makeToast("请输入身份证明号码");
    if (!isValid(name_->text()))
        return makeToast("请输入真实姓名");
    const auto found = [this](const QString &phone) {
        makeToast("验证完成");
        open(make<FindPwdTwoController>(phone));
    };
    LoginRegisterManager::shared().findPwdFirstStep({.idNumber = number_->userId(), .name = name_->text()},
                                                    awaited(found, "验证中..."));
}
