#pragma once

#include "ui/FormRows.h"
#include "ui/IdentifyingCodeView.h"

/// The phone that the account is registered with.
QString accountPhone();

/// A form's row for an SMS code.
class PhoneCodeRow : public TitledRow
{
public:
    /// Strict, it takes nothing but digits, six at most. Else what was pasted is judged when it is submitted.
    explicit PhoneCodeRow(const QString &placeholder = "请输入手机验证码", bool strict = false);

    const std::shared_ptr<TextField> &field() const { return code_->field(); }
    QString text() const { return code_->text(); }
    const std::shared_ptr<PhoneCodeButton> &button() const { return code_->button(); }

    /// A tap on the button sends a code for this business to the phone of the account. Some businesses name the office
    /// and their kind. For another phone give the button an action of your own.
    void sendFor(BaseViewController &screen, const QString &functionId, const QString &fzjg = {},
                 const QString &type = {});

protected:
    void layoutSubviews() override;

private:
    std::shared_ptr<IdentifyingCodeView> code_;
};
