#include "platform/TextView.h"

#include "platform/Qml.h"
#include "platform/ScrollView.h"

#include <QPainter>

namespace {

constexpr char type[] = R"(TextEdit {
    textFormat: TextEdit.PlainText
    wrapMode: TextEdit.Wrap
)";

} // namespace

TextView::TextView(const QRectF &frame, const QString &placeholder) : TextInput(frame, type)
{
    setPlaceholder(placeholder);
    setTextInsets({5, 3, 5, 3});
    setClipsToBounds(true);
    input().on("cursorRectangleChanged()", [this](const auto &) { showCursor(); });
    onPan(
        [this, from = 0.0](const Pan &pan) mutable {
            if (pan.state == GestureState::Began)
                from = scrolled_;
            scrollTo(from - pan.translation.y());
        },
        [this](const QPointF &moved) { return mostScrolled() > 0 && qAbs(moved.y()) > qAbs(moved.x()); });
}

QSizeF TextView::sizeThatFits(const QSizeF &available) const
{
    const QMarginsF &insets = textInsets();
    input().set("width", qMax(1.0, available.width() - insets.left() - insets.right()));
    return {available.width(), std::ceil(input().get<qreal>("contentHeight") + insets.top() + insets.bottom())};
}

qreal TextView::mostScrolled() const
{
    return qMax(0.0, input().get<qreal>("contentHeight") - textRoom().height());
}

void TextView::scrollTo(qreal offset)
{
    scrolled_ = std::round(qBound(0.0, offset, mostScrolled()));
    input()->setY(textRoom().top() - scrolled_);
}

bool TextView::scrollBy(const QPointF &points)
{
    const qreal before = scrolled_;
    scrollTo(scrolled_ - points.y());
    return scrolled_ != before;
}

void TextView::showCursor()
{
    if (!isEditing())
        return;
    const QRectF cursor = input().get<QRectF>("cursorRectangle");
    if (cursor.bottom() - scrolled_ > textRoom().height())
        scrollTo(cursor.bottom() - textRoom().height());
    else
        scrollTo(qMin(scrolled_, cursor.top()));

    constexpr qreal margin = 10;
    const QRectF line = cursor.translated(textRoom().topLeft() - QPointF(0, scrolled_)).adjusted(0, -margin, 0, margin);
    for (View *around = superview(); around; around = around->superview())
        if (auto *const list = dynamic_cast<ScrollView *>(around))
            return list->scrollToVisible(convertTo(*list, line).translated(list->contentOffset()));
}

void TextView::editingChanged()
{
    showCursor();
}

void TextView::layoutSubviews()
{
    const QRectF room = textRoom();
    input()->setX(room.left());
    input()->setSize({room.width(), qMax(room.height(), input().get<qreal>("contentHeight"))});
    scrollTo(scrolled_);
    if (std::exchange(laidOutHeight_, height()) != height())
        showCursor(); // it grows with what is typed
}

void TextView::draw(QPainter &painter)
{
    if (!showsPlaceholder())
        return;
    const QRectF room = textRoom();
    const TextStyle style{.font = font(), .color = placeholderColor()};
    TextLayout({{placeholder()}}, style, qMax(1.0, room.width()))
        .draw(painter, {room.left(), room.top() + lineOffset(font())});
}
