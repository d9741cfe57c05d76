#include "ui/NewPasswordRows.h"

#include "platform/Button.h"
#include "ui/PasswordStrengthMeter.h"
#include "ui/Text.h"
#include "ui/Toast.h"

namespace {

constexpr int longest = 16;

std::shared_ptr<Button> eyeButton(const std::vector<std::shared_ptr<FieldRow>> &rows)
{
    auto eye = make<Button>(QRectF(0, 0, 30, 44));
    eye->setImage(Image::named("eye_grey"));
    eye->setImage(Image::named("eye_icon_choose"), ControlState::Selected);
    std::vector<std::weak_ptr<TextField>> fields;
    for (const auto &row : rows)
        fields.push_back(row->field());
    eye->onTap([eye = eye.get(), fields] {
        eye->setSelected(!eye->isSelected());
        for (const auto &each : fields)
            if (const auto field = each.lock())
                field->setSecure(!eye->isSelected());
    });
    return eye;
}

} // namespace

QString passwordFault(const QString &password, const QString &missing)
{
    if (!isValid(password))
        return missing;
    if (password.contains(' '))
        return "输入的密码中不能包含空格";
    return passwordCheck(password) ? QString() : passwordRule;
}

NewPasswordRows::NewPasswordRows(const NewPasswordTexts &texts, const std::shared_ptr<FieldRow> &old)
    : texts_(texts), password_(make<FieldRow>(texts.title, texts.placeholder, FieldKind::Password)),
      repeat_(make<FieldRow>("确认密码", texts.repeatPlaceholder, FieldKind::Password))
{
    const auto meter = make<PasswordStrengthMeter>();
    password_->setAccessoryView(meter);
    TextField *const field = password_->field().get();
    field->onChange([field, meter] { meter->setPassword(field->text()); });
    if (texts.helps)
        help(old);
}

void NewPasswordRows::help(const std::shared_ptr<FieldRow> &old)
{
    TextField *const field = password_->field().get();
    field->setTypingLimit(0);
    field->onEdit([field](const TextRange &range, const QString &typed) {
        const bool fits = typed.isEmpty() || field->text().size() - range.length < longest;
        if (!fits)
            makeToastOnKeyWindow("密码最多16位");
        return fits;
    });
    repeat_->field()->setTypingLimit(0);
    std::vector rows{password_, repeat_};
    if (old)
        rows.push_back(old);
    repeat_->setAccessoryView(eyeButton(rows));
}

QString NewPasswordRows::fault() const
{
    if (const QString fault = passwordFault(text(), texts_.missing); !fault.isEmpty())
        return fault;
    if (!texts_.repeatMissing.isEmpty() && !isValid(repeat_->text()))
        return texts_.repeatMissing;
    return repeat_->text() == text() ? QString() : "两次输入的密码不一致";
}
