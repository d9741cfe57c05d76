#include "ui/UIAccessoryLabel.h"

#include "ui/Colors.h"

UIAccessoryLabel::UIAccessoryLabel(const QRectF &frame) : Label(frame)
{
    setAlignment(Qt::AlignRight);
    setFont(systemFont(16));
    setTextColor(midBlackColor());
}

void UIAccessoryLabel::setAccessoryImage(const Image &image)
{
    accessory_ = image;
    makeRoom();
}

void UIAccessoryLabel::setShowAccessoryImage(bool shown)
{
    showsAccessory_ = shown;
    makeRoom();
}

void UIAccessoryLabel::makeRoom()
{
    constexpr qreal gap = 5;
    const bool shown = showsAccessory_ && !accessory_.isNull();
    setInsets({0, 0, shown ? accessory_.size().width() + gap : 0, 0});
}

void UIAccessoryLabel::draw(QPainter &painter)
{
    Label::draw(painter);
    const QSizeF size = accessory_.size();
    if (showsAccessory_)
        accessory_.draw(painter, {{width() - size.width(), (height() - size.height()) / 2}, size});
}
