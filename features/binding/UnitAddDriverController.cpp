#include "features/binding/UnitAddDriverController.h"

#include "core/RememberMe.h"
#include "features/binding/BindingManager.h"
#include "ui/CommonManager.h"
#include "ui/Form.h"
#include "ui/PhoneCodeRow.h"
#include "ui/Text.h"

void UnitAddDriverController::viewDidLoad()
{
    setTitle("绑定驾驶证");
    number_ = make<FieldRow>("驾驶证号码", "请输入驾驶证号码");
    number_->field()->setKeyboard(Keyboard::Ascii);
    number_->field()->setText(filterValidStr(RememberMe::keyChainByKey("qiroUserid")));
    code_ = make<PhoneCodeRow>();
    code_->field()->setTypingLimit(6);
    code_->button()->onTap([this] { sendCode(); });

    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = {number_}}, {.rows = {code_}}});
    form->setSubmit("完成", [this] { addDriver(); });
}

void UnitAddDriverController::sendCode()
{
    const QString phone = accountPhone();
    code_->button()->send(*this, [=, this](const Answer<Nothing> &answer) {
        const auto arrived = [=, this](const Reply<QString> &reply) {
            if (reply.ok())
                checkSum_ = reply.data;
            answer(BaseServer::replyTo<Nothing>(reply));
        };
        CommonManager::shared().addDriverPhoneCode(phone, {}, whileOpen(arrived));
    });
}

void UnitAddDriverController::addDriver()
{
    endEditing();
    if (!isValid(number_->text()))
        return makeToast("请输入驾驶证号码");
    if (!isValid(code_->text()))
        return makeToast("请输入手机验证码");
    BindingManager::shared().bindDriver({.jszh = number_->text(), .dabh = "", .checksum = checkSum_}, code_->text(),
                                        submitted([this] { next_(*this); }, "绑定中...", "绑定成功"));
}
