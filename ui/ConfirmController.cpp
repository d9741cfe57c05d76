#include "ui/ConfirmController.h"

#include "platform/NavigationController.h"
#include "ui/Business.h"
#include "ui/CljyXzViewController.h"
#include "ui/CommonManager.h"
#include "ui/PhoneCodeRow.h"
#include "ui/PictureCodeRow.h"
#include "ui/Text.h"

ConfirmController::ConfirmController(ConfirmCode code, const QString &title) : code_(std::move(code))
{
    setTitle(title);
}

void ConfirmController::viewDidLoad()
{
    std::vector<FormSection> sections = facts();
    sections.push_back({.rows = {makeCodeRow()}});
    const auto form = add<Form>(view()->bounds());
    form->setSections(std::move(sections));
    form->setSubmit("确定", [this] { confirm(); });
}

void ConfirmController::viewWillDisappear(bool animated)
{
    BaseViewController::viewWillDisappear(animated);
    endEditing();
}

std::shared_ptr<TableCell> ConfirmController::makeCodeRow()
{
    if (code_.functionId.isEmpty()) {
        const auto fetch = [fzjg = code_.fzjg](Answer<Picture> answer) {
            CommonManager::shared().ywPicture(fzjg, std::move(answer));
        };
        const auto row = make<PictureCodeRow>(fetch, validOr(code_.placeholder, "请输入图片验证码"));
        field_ = row->field();
        return row;
    }
    const auto row = make<PhoneCodeRow>(validOr(code_.placeholder, "请输入手机验证码"));
    row->sendFor(*this, code_.functionId, code_.fzjg, code_.type);
    field_ = row->field();
    return row;
}

void ConfirmController::confirm()
{
    endEditing();
    const QString code = field_->text().trimmed();
    const bool isPicture = code_.functionId.isEmpty();
    if (code_.anyLength && code.isEmpty())
        return makeToast(code_.placeholder);
    if (!code_.anyLength && code.size() != (isPicture ? 4 : 6))
        return makeToast(isPicture ? "请输入4位图片验证码" : "请输入6位手机验证码");
    submit(code);
}

std::function<void()> ConfirmController::leavingForm()
{
    const auto &screens = navigationController()->viewControllers();
    ViewController &form = *screens[screens.size() - 2];
    auto leaveForm = form.whileOpen([&form, self = weak_from_this()] {
        const auto leave = [&form] { returnToBusinesses(*form.navigationController()); };
        form.onReturn(leave);
        ViewController &top = form.navigationController()->top();
        const bool confirmsAgain = dynamic_cast<ConfirmController *>(&top) && &top != self.lock().get();
        if (&top == &form || confirmsAgain)
            leave();
        return true;
    });
    const auto notice = navigationController()->find<CljyXzViewController>();
    if (!notice)
        return leaveForm;
    // Whoever went back further, but not past the notice, is on his way to another such form.
    auto leaveNotice =
        notice->whileOpen([notice = notice.get()] { returnToBusinesses(*notice->navigationController()); });
    return [=]() mutable {
        if (!leaveForm())
            leaveNotice();
    };
}
