#include "ui/PhoneCodeRow.h"

#include "ui/Colors.h"
#include "ui/DesignScale.h"

PhoneCodeRow::PhoneCodeRow(const QString &placeholder)
{
    setSelectionStyle(SelectionStyle::None);
    textLabel()->setText("验证码");
    textLabel()->setFont(systemFont(15));
    textLabel()->setTextColor(darkBlackColor());

    code_ = contentView()->add<IdentifyingCodeView>(QRectF(0, 0, 220, 44), placeholder);
    field()->setFont(systemFont(16));
    // A longer text may be pasted: whoever submits it hears what is wrong.
    field()->onEdit({});
    field()->setTypingLimit(6);
    button()->setFont(systemFont(13));
}

void PhoneCodeRow::layoutSubviews()
{
    constexpr qreal above = 4;
    const DesignScale scale = DesignScale::ofScreen();
    TableCell::layoutSubviews();
    code_->setFrame({scale.x(90), 0, scale.x(220), height()});
    field()->setFrame({0, 0, scale.x(145), height()});
    button()->setFrame({scale.x(150), above, scale.x(70), height() - 2 * above});
}
