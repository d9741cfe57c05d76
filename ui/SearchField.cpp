#include "ui/SearchField.h"

#include "platform/Button.h"

SearchField::SearchField(const QRectF &frame, const QString &placeholder, const std::function<void()> &search)
    : TextField(frame, placeholder)
{
    const qreal high = frame.height();
    setFont(systemFont(14));
    setTextInsets({10, 0, 0, 0});
    setBackgroundColor(Qt::white);
    setCornerRadius(high / 2);
    setReturnKey(ReturnKey::Search);
    onReturn(search);
    const auto magnifier = make<Button>(QRectF(0, 0, high, high), QString(), search);
    magnifier->setImage(Image::named("directory_search"));
    setRightView(magnifier);
}
