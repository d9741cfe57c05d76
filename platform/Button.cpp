#include "platform/Button.h"

#include <QPainter>

Button::Button(const QRectF &frame, const QString &title, std::function<void()> action) : Control(frame)
{
    style_.maxLines = 1;
    style_.color = Qt::white;
    if (!title.isNull())
        normal_.title = title;
    onTap(std::move(action));
    setNeedsDisplay();
}

void Button::setTitle(const QString &title, ControlState state)
{
    lookOf(state).title = title;
    setNeedsDisplay();
}

void Button::setTitleColor(const QColor &color, ControlState state)
{
    lookOf(state).titleColor = color;
    setNeedsDisplay();
}

void Button::setImage(const Image &image, ControlState state)
{
    lookOf(state).image = image;
    setNeedsDisplay();
}

void Button::setBackgroundImage(const Image &image, ControlState state)
{
    lookOf(state).background = image;
    setNeedsDisplay();
}

void Button::setFont(const QFont &font)
{
    style_.font = font;
    setNeedsDisplay();
}

void Button::setMaxLines(int lines)
{
    style_.maxLines = lines;
    setNeedsDisplay();
}

void Button::setUnderlined(bool underlined)
{
    underlined_ = underlined;
    setNeedsDisplay();
}

void Button::setImagePlace(ImagePlace place, qreal spacing)
{
    place_ = place;
    spacing_ = spacing;
    setNeedsDisplay();
}

void Button::setImageSize(const QSizeF &size)
{
    fixedImageSize_ = size;
    setNeedsDisplay();
}

void Button::setAlignment(Qt::Alignment alignment)
{
    alignment_ = alignment;
    setNeedsDisplay();
}

void Button::setInsets(const QMarginsF &insets)
{
    insets_ = insets;
    setNeedsDisplay();
}

QSizeF Button::imageSize() const
{
    const auto &image = look(&Look::image);
    if (!image || image->isNull())
        return {0, 0};
    return fixedImageSize_.isValid() ? fixedImageSize_ : image->size();
}

bool Button::centresLines() const
{
    return place_ == ImagePlace::Top || (style_.maxLines != 1 && !(alignment_ & Qt::AlignLeft));
}

TextLayout Button::titleLayout(qreal width) const
{
    TextStyle style = style_;
    style.color = look(&Look::titleColor).value_or(style_.color);
    if (centresLines())
        style.alignment = Qt::AlignHCenter;
    return {{{.text = title(), .underline = underlined_}}, style, qMax(1.0, width)};
}

QSizeF Button::sizeThatFits(const QSizeF &available) const
{
    const QSizeF image = imageSize();
    const qreal gap = image.isEmpty() || title().isEmpty() ? 0 : spacing_;
    const qreal beside = insets_.left() + insets_.right() + (place_ == ImagePlace::Top ? 0 : image.width() + gap);
    const qreal room = style_.maxLines == 1 ? 1e6 : available.width() - beside; // one line is wanted whole
    const QSizeF text = title().isEmpty() ? QSizeF(0, 0) : titleLayout(room).size();
    const QSizeF content = place_ == ImagePlace::Top
                               ? QSizeF(qMax(image.width(), text.width()), image.height() + gap + text.height())
                               : QSizeF(image.width() + gap + text.width(), qMax(image.height(), text.height()));
    return content.grownBy(insets_);
}

bool Button::looksItsState() const
{
    return state() == ControlState::Normal || state() == ControlState::Selected || looks_.contains(state());
}

void Button::draw(QPainter &painter)
{
    // A state that nobody gave a look shows by fading.
    if (!looksItsState())
        painter.setOpacity(0.5);
    if (const auto &background = look(&Look::background))
        background->draw(painter, bounds());

    const QRectF room = bounds().marginsRemoved(insets_);
    const QSizeF image = imageSize();
    const bool above = place_ == ImagePlace::Top, hasTitle = !title().isEmpty();
    const qreal gap = image.isEmpty() || !hasTitle ? 0 : spacing_;
    const TextLayout text = titleLayout(above ? room.width() : room.width() - image.width() - gap);
    // Centred lines are laid out over the whole width that they were given.
    const QSizeF textSize = hasTitle ? text.size() : QSizeF(0, 0);
    const QSizeF content =
        above ? QSizeF(qMax(image.width(), textSize.width()), image.height() + gap + textSize.height())
              : QSizeF(image.width() + gap + textSize.width(), qMax(image.height(), textSize.height()));

    qreal left = room.left() + (room.width() - content.width()) / 2;
    if (alignment_ & Qt::AlignLeft)
        left = room.left();
    else if (alignment_ & Qt::AlignRight)
        left = room.right() - content.width();
    qreal top = room.top() + (room.height() - content.height()) / 2;
    if (alignment_ & Qt::AlignTop)
        top = room.top();
    else if (alignment_ & Qt::AlignBottom)
        top = room.bottom() - content.height();

    QPointF imageAt(left, top + (content.height() - image.height()) / 2);
    QPointF textAt(left + image.width() + gap, top + (content.height() - textSize.height()) / 2);
    if (above) {
        imageAt = {left + (content.width() - image.width()) / 2, top};
        textAt = {room.left(), top + image.height() + gap};
    } else {
        if (place_ == ImagePlace::Right) {
            imageAt.setX(left + textSize.width() + gap);
            textAt.setX(left);
        }
        if (centresLines())
            textAt.rx() -= (room.width() - image.width() - gap - textSize.width()) / 2;
    }
    if (!image.isEmpty())
        look(&Look::image)->draw(painter, {imageAt, image});
    if (hasTitle)
        text.draw(painter, textAt);
}
