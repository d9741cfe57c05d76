#pragma once

#include "ui/FormRows.h"

/// Says which rule a new password breaks, or nothing. `missing` is what to say where there is none.
QString passwordFault(const QString &password, const QString &missing);
/// The rule as people read it.
inline const QString passwordRule =
    QStringLiteral("密码由6-16个字符组成，区分大小写（不能是9位以下的纯数字，不能包含空格）");

struct NewPasswordTexts
{
    QString title = "新密码", placeholder = "请输入新密码", repeatPlaceholder = "请再次输入新密码";
    /// What to say where nothing was typed. Without the second, an empty repeat is one that differs.
    QString missing = "请输入新密码", repeatMissing = "请确认密码";
    /// An eye that uncovers what is typed, and a word when the password can't get longer.
    bool helps = true;
};

/// The two rows of a form in which a person thinks of a password. The first shows how strong it is.
class NewPasswordRows
{
public:
    /// The eye uncovers the old password too, where the form has one.
    explicit NewPasswordRows(const NewPasswordTexts &texts = {}, const std::shared_ptr<FieldRow> &old = {});

    const std::shared_ptr<FieldRow> &password() const { return password_; }
    const std::shared_ptr<FieldRow> &repeat() const { return repeat_; }
    QString text() const { return password_->text(); }
    /// What to toast in place of sending the form, or nothing.
    QString fault() const;

private:
    void help(const std::shared_ptr<FieldRow> &old);

    NewPasswordTexts texts_;
    std::shared_ptr<FieldRow> password_, repeat_;
};
