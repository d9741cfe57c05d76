#include "platform/Wheel.h"

#include "platform/TextLayout.h"

#include <QPainter>

namespace {
constexpr qreal rowHeight = 36;
constexpr qreal throwSeconds = 0.2; // how far the speed of a finger carries
} // namespace

Wheel::Wheel(const QRectF &frame, const QStringList &texts) : View(frame), texts_(texts)
{
    onPan([this](const Pan &pan) { turn(pan); });
    setNeedsDisplay();
}

void Wheel::setTexts(const QStringList &texts)
{
    if (texts == texts_)
        return;
    texts_ = texts;
    setIndex(index_);
}

void Wheel::setAllowed(int first, int last)
{
    first_ = first;
    last_ = last;
    setNeedsDisplay();
}

int Wheel::allowed(int index) const
{
    const int last = qMin(last_, int(texts_.size()) - 1);
    return qMax(0, qMin(qMax(index, first_), last));
}

void Wheel::setIndex(int index, bool animated)
{
    index_ = allowed(index);
    if (animated)
        return moveTo(index_);
    turning_.stop();
    position_ = index_;
    setNeedsDisplay();
}

void Wheel::moveTo(qreal position)
{
    constexpr double seconds = 0.3;
    turning_.run(*this, seconds, [this, from = position_, position](double progress) {
        position_ = from + (position - from) * progress;
        setNeedsDisplay();
    });
}

void Wheel::choose(int index)
{
    const int before = index_;
    setIndex(index, true);
    if (const auto action = change_; action && index_ != before)
        action(index_);
}

void Wheel::turn(const Pan &pan)
{
    if (pan.state == GestureState::Began) {
        turning_.stop();
        grabbed_ = position_;
    }
    position_ = qBound(-0.5, grabbed_ - pan.translation.y() / rowHeight, texts_.size() - 0.5);
    setNeedsDisplay();
    if (pan.state == GestureState::Ended || pan.state == GestureState::Cancelled)
        choose(qRound(position_ - pan.velocity.y() * throwSeconds / rowHeight));
}

void Wheel::touchEnded(const Touch &touch)
{
    choose(qRound(position_ + (touch.locationIn(*this).y() - height() / 2) / rowHeight));
}

bool Wheel::scrollBy(const QPointF &points)
{
    scrolled_ -= points.y();
    if (const int rows = int(scrolled_ / rowHeight); rows != 0) {
        scrolled_ -= rows * rowHeight;
        choose(index_ + rows);
    }
    return true;
}

void Wheel::draw(QPainter &painter)
{
    const qreal middle = height() / 2;
    const int reach = int(std::ceil(middle / rowHeight));
    const int nearest = qRound(position_);
    for (int row = qMax(0, nearest - reach); row <= qMin(int(texts_.size()) - 1, nearest + reach); ++row) {
        // The further from the middle, the more a row turns away.
        const qreal away = (row - position_) * rowHeight;
        const qreal turned = qMin(1.0, qAbs(away) / middle);
        TextStyle style{.font = systemFont(20), .color = Qt::black, .alignment = Qt::AlignHCenter, .maxLines = 1};
        if (row < first_ || row > last_)
            style.color = QColor(0xb8, 0xb8, 0xb8);
        const TextLayout text({{texts_[row]}}, style, qMax(1.0, width()));
        painter.save();
        painter.setOpacity(1 - turned * turned);
        painter.translate(0, middle + away * (1 - 0.12 * turned));
        painter.scale(1, 1 - 0.35 * turned * turned);
        text.draw(painter, {0, -text.size().height() / 2});
        painter.restore();
    }
    painter.setPen(QColor(0xcc, 0xcc, 0xcc));
    for (const qreal side : {-1, 1}) {
        const qreal y = std::floor(middle + side * rowHeight / 2) + 0.5;
        painter.drawLine(QPointF(0, y), QPointF(width(), y));
    }
}
