#pragma once

#include "ui/FormRows.h"
#include "ui/IdentifyingCodeView.h"

/// A form's row for an SMS code.
class PhoneCodeRow : public TitledRow
{
public:
    explicit PhoneCodeRow(const QString &placeholder = "请输入手机验证码");

    const std::shared_ptr<TextField> &field() const { return code_->field(); }
    const std::shared_ptr<PhoneCodeButton> &button() const { return code_->button(); }

protected:
    void layoutSubviews() override;

private:
    std::shared_ptr<IdentifyingCodeView> code_;
};
