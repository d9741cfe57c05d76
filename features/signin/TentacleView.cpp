#include "features/signin/TentacleView.h"

#include <QPainter>

/// A thin ring; once joined, a coloured one around a dot.
class GesturePasswordButton : public View
{
public:
    explicit GesturePasswordButton(const QRectF &frame) : View(frame)
    {
        setTouchable(false);
        setNeedsDisplay();
    }

    /// Without a colour it is not joined.
    void setJoined(const QColor &color)
    {
        if (std::exchange(color_, color) != color)
            setNeedsDisplay();
    }

protected:
    void draw(QPainter &painter) override
    {
        const QRectF ring(2, 2, width() - 3, height() - 3);
        painter.setPen(QPen(color_.isValid() ? color_ : Qt::white, 2));
        painter.drawEllipse(ring);
        if (!color_.isValid())
            return;
        painter.setPen(Qt::NoPen);
        painter.setBrush(color_);
        painter.drawEllipse(QRectF(width() * 3 / 8 + 1, height() * 3 / 8, width() / 4, height() / 4));
        painter.setOpacity(0.3);
        painter.setBrush(color_ == patternColor(true) ? QColor(0x1eafeb) : color_);
        painter.drawEllipse(ring);
    }

private:
    QColor color_;
};

/// Covers no more than the line that it shows, so that it is cheap to draw.
class TentacleView::Line : public View
{
public:
    explicit Line(const QPointF &from) : from_(from), to_(from)
    {
        setTouchable(false);
        setAlpha(0.7);
    }

    void leadTo(const QPointF &to)
    {
        to_ = to;
        setFrame(QRectF(from_, to_).normalized().adjusted(-thickness, -thickness, thickness, thickness));
        setNeedsDisplay();
    }

    void setColor(const QColor &color)
    {
        if (std::exchange(color_, color) != color)
            setNeedsDisplay();
    }

protected:
    void draw(QPainter &painter) override
    {
        painter.setPen(QPen(color_, thickness, Qt::SolidLine, Qt::FlatCap));
        painter.drawLine(from_ - frame().topLeft(), to_ - frame().topLeft());
    }

private:
    static constexpr qreal thickness = 5;
    QPointF from_, to_;
    QColor color_ = patternColor(true);
};

QRectF placeInPattern(qreal width, int number)
{
    const int cell = int(width) / 3;
    const int side = cell * 2 / 3;
    return QRectF(side / 4 + cell * (number % 3), cell * (number / 3), side, side);
}

TentacleView::TentacleView(const QRectF &frame) : View(frame)
{
    setKeepsTouches(true);
    for (int number = 0; number < 9; ++number)
        buttons_.push_back(add<GesturePasswordButton>(placeInPattern(width(), number)));
}

void TentacleView::clear()
{
    pattern_.clear();
    for (const auto &line : std::exchange(lines_, {}))
        line->removeFromSuperview();
    for (const auto &button : buttons_)
        button->setJoined({});
}

void TentacleView::touchBegan(const Touch &touch)
{
    clear();
    if (begin_)
        begin_();
    touchMoved(touch);
}

void TentacleView::touchMoved(const Touch &touch)
{
    const QPointF finger = touch.locationIn(*this);
    if (const int number = buttonAt(finger); number >= 0 && !pattern_.contains(QString::number(number)))
        join(number);
    if (!lines_.empty())
        lines_.back()->leadTo(finger);
}

int TentacleView::buttonAt(const QPointF &point) const
{
    const auto found =
        std::ranges::find_if(buttons_, [&](const auto &button) { return button->frame().contains(point); });
    return found == buttons_.end() ? -1 : int(found - buttons_.begin());
}

void TentacleView::join(int number)
{
    const auto &button = buttons_[number];
    pattern_ += QString::number(number);
    button->setJoined(patternColor(true));
    if (!lines_.empty())
        lines_.back()->leadTo(button->center());
    lines_.push_back(add<Line>(button->center()));
}

void TentacleView::touchEnded(const Touch &)
{
    const QString drawn = pattern_; // the verdict may clear the pad
    showVerdict(verdict_ && verdict_(drawn));
}

void TentacleView::showVerdict(bool accepted)
{
    const QColor color = patternColor(accepted);
    for (const QChar number : std::as_const(pattern_))
        buttons_[number.digitValue()]->setJoined(color);
    for (const auto &line : lines_)
        line->setColor(color);
    if (!accepted && !lines_.empty())
        lines_.back()->setHidden(true); // it led to the finger
}
