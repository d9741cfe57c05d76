#include "ui/IdentifyingCodeView.h"

#include "ui/Text.h"

IdentifyingCodeView::IdentifyingCodeView(const QRectF &frame, const QString &placeholder) : View(frame)
{
    constexpr int codeLength = 6;
    constexpr qreal gap = 10, above = 4;
    const qreal buttonLeft = width() * 3 / 5;
    field_ = add<TextField>(QRectF(0, 0, buttonLeft - gap, height()), placeholder);
    field_->setFont(systemFont(15));
    field_->setKeyboard(Keyboard::NumberPad);
    field_->setReturnKey(ReturnKey::Done);
    field_->setClearButton(true);
    field_->onEdit([this](const TextRange &range, const QString &typed) {
        return isDigits(typed) && text().size() - range.length + typed.size() <= codeLength;
    });
    button_ = add<PhoneCodeButton>(QRectF(buttonLeft, above, width() - buttonLeft, height() - 2 * above));
    button_->setFont(systemFont(12));
}
