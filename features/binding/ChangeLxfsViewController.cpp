#include "features/binding/ChangeLxfsViewController.h"

#include "features/account/account.h"
#include "platform/NavigationController.h"
#include "platform/Timer.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Markup.h"
#include "ui/PhoneCodeRow.h"
#include "ui/Text.h"

void ChangeLxfsViewController::viewDidLoad()
{
    setTitle(change_.title);
    makeRows();
    std::vector<std::shared_ptr<TableCell>> facts;
    for (const auto &[name, value] : change_.facts)
        facts.push_back(make<ValueRow>(name, value));
    facts.insert(facts.end(), {phone_, phoneHint()});

    form_ = add<Form>(view()->bounds());
    form_->setSections({{.rows = std::move(facts)},
                        {.rows = {mail_, postcode_}},
                        {.rows = {address_}, .title = "联系地址"},
                        {.rows = {code_}}});
    form_->setSubmit("保存", [this] { saveLxfs(); });
}

void ChangeLxfsViewController::viewWillDisappear(bool animated)
{
    BaseViewController::viewWillDisappear(animated);
    endEditing();
}

void ChangeLxfsViewController::makeRows()
{
    const ChangeDriveLicenseContactParam &kept = change_.contact;
    phone_ = make<ValueRow>("手机号码", kept.sjhm);
    phone_->setValueColor(Qt::red);
    phone_->onChoose([this] { editPhone(); });

    mail_ = make<FieldRow>("电子邮箱", "请输入电子邮箱");
    mail_->field()->setKeyboard(Keyboard::Email);
    mail_->field()->setText(filterValidStr(kept.dzyx));

    postcode_ = make<FieldRow>("邮政编码", "请输入邮政编号");
    postcode_->field()->setKeyboard(Keyboard::NumberPad);
    postcode_->field()->setTypingLimit(6);
    postcode_->field()->setText(filterValidStr(kept.yzbm));

    address_ = make<TextRow>("请输入联系地址");
    address_->field()->setText(filterValidStr(kept.lxzsxxdz));
    address_->field()->onEdit([this](const TextRange &, const QString &typed) {
        if (typed == u"\n")
            runLater(0, whileOpen([this] { endEditing(); }));
        return true;
    });

    code_ = make<PhoneCodeRow>();
    code_->field()->setTypingLimit(0); // as long as the platform makes them
    code_->sendFor(*this, change_.functionId);
}

std::shared_ptr<TableCell> ChangeLxfsViewController::phoneHint()
{
    std::vector<TextRun> text{
        {.text =
             QString("温馨提示：保存后用户注册手机号码将替换%1档案中的手机号码。如需修改请点击修改用户注册手机号码。")
                 .arg(change_.archive)}};
    addText(text, "修改用户注册手机号码。", 13, qiroBlueColor());
    auto hint = make<TableCell>();
    hint->setSelectionStyle(SelectionStyle::None);
    hint->textLabel()->setFont(systemFont(13));
    hint->textLabel()->setTextColor(midBlackColor());
    hint->textLabel()->setMaxLines(0);
    hint->textLabel()->setRuns(std::move(text));
    hint->onTap([this] { editPhone(); });
    return hint;
}

void ChangeLxfsViewController::editPhone()
{
    changePhone(*this, whileOpen([this](const QString &phone) {
        phone_->setValue(phone);
        form_->update();
    }));
}

/// The first thing that is wrong, or nothing.
QString ChangeLxfsViewController::fault() const
{
    if (!mail_->text().isEmpty() && !isValidEmail(mail_->text()))
        return "邮箱格式错误";
    if (!isValid(postcode_->text()))
        return "请输入邮政编码";
    if (!isValid(address_->text()))
        return "请输入联系地址";
    return isValid(code_->text()) ? QString() : "请输入验证码";
}

void ChangeLxfsViewController::saveLxfs()
{
    endEditing();
    if (const QString wrong = fault(); !wrong.isEmpty())
        return makeToast(wrong);
    const auto saved = [this] { navigationController()->popToRoot(); };
    change_.save({.dzyx = filterValidStr(mail_->text()), // an empty one is sent too: it removes the old one
                  .sjhm = accountPhone(),
                  .yzbm = postcode_->text(),
                  .lxzsxxdz = address_->text()},
                 code_->text(), submitted(saved, "加载中...", "修改完成"));
}
