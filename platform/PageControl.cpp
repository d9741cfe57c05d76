#include "platform/PageControl.h"

#include <QPainter>

PageControl::PageControl(const QRectF &frame, int pages) : View(frame), pages_(pages)
{
    setTouchable(false);
    setNeedsDisplay();
}

void PageControl::setPages(int pages)
{
    pages_ = pages;
    setCurrent(current_);
    setNeedsDisplay();
}

void PageControl::setCurrent(int page)
{
    page = qBound(0, page, qMax(0, pages_ - 1));
    if (std::exchange(current_, page) != page)
        setNeedsDisplay();
}

void PageControl::setColors(const QColor &dot, const QColor &currentDot)
{
    dot_ = dot;
    currentDot_ = currentDot;
    setNeedsDisplay();
}

void PageControl::draw(QPainter &painter)
{
    if (pages_ < 2)
        return;
    constexpr qreal size = 7;
    // Many pages move closer together rather than out of the frame.
    const qreal step = qMin(16.0, (width() - size) / (pages_ - 1));
    const qreal left = (width() - step * (pages_ - 1) - size) / 2;
    painter.setPen(Qt::NoPen);
    for (int page = 0; page < pages_; ++page) {
        const QRectF dot(left + page * step, (height() - size) / 2, size, size);
        painter.setBrush(dot_);
        painter.drawEllipse(page == current_ ? dot + QMarginsF(1.5, 1.5, 1.5, 1.5) : dot);
        if (page == current_) {
            painter.setBrush(currentDot_);
            painter.drawEllipse(dot);
        }
    }
}
