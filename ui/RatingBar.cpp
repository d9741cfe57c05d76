#include "ui/RatingBar.h"

namespace {
constexpr int most = 5;
constexpr qreal starsWide = most + 2; // a star's room stays free at either end; the left one stands for none
} // namespace

RatingBar::RatingBar(const QRectF &frame, int stars) : Control(frame), stars_(stars)
{
    // A drag along the stars is theirs; one up or down scrolls the list that they stand in.
    onPan([this](const Pan &pan) { rateAt(pan.location.x()); },
          [](const QPointF &moved) { return qAbs(moved.x()) > qAbs(moved.y()); });
    setNeedsDisplay();
}

void RatingBar::setStars(int stars)
{
    stars_ = stars;
    setNeedsDisplay();
}

void RatingBar::touchEnded(const Touch &touch)
{
    const QPointF lifted = touch.locationIn(*this);
    if (isEnabled() && containsPoint(lifted))
        rateAt(lifted.x());
    Control::touchEnded(touch);
}

void RatingBar::rateAt(qreal x)
{
    const int stars = qBound(0, int(x * starsWide / width()), most);
    if (!isEnabled() || stars == stars_)
        return;
    setStars(stars);
    if (const auto action = rate_)
        action(stars);
}

void RatingBar::draw(QPainter &painter)
{
    const qreal room = width() / starsWide, side = qMin(room * 0.86, height());
    for (int star = 0; star < most; ++star) {
        QRectF place(0, 0, side, side);
        place.moveCenter({(star + 1.5) * room, height() / 2});
        (star < stars_ ? lit_ : dark_).draw(painter, place);
    }
}
