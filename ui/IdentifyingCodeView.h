#pragma once

#include "platform/TextField.h"
#include "ui/PhoneCodeButton.h"

/// A field for an SMS code, and the button that sends one.
class IdentifyingCodeView : public View
{
public:
    explicit IdentifyingCodeView(const QRectF &frame, const QString &placeholder = "输入手机验证码");

    const std::shared_ptr<TextField> &field() const { return field_; }
    const std::shared_ptr<PhoneCodeButton> &button() const { return button_; }
    const QString &text() const { return field_->text(); }

private:
    std::shared_ptr<TextField> field_;
    std::shared_ptr<PhoneCodeButton> button_;
};
