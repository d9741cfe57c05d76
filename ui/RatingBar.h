#pragma once

#include "platform/Control.h"
#include "platform/Image.h"

/// Five stars, lit by a tap or by a finger that moves across them. Left of the first star lies none.
class RatingBar : public Control
{
public:
    explicit RatingBar(const QRectF &frame, int stars = 0);

    int stars() const { return stars_; }
    void setStars(int stars);
    void onRate(std::function<void(int stars)> action) { rate_ = std::move(action); }

    void touchEnded(const Touch &touch) override;

protected:
    void draw(QPainter &painter) override;

private:
    void rateAt(qreal x);

    const Image dark_ = Image::named("star"), lit_ = Image::named("star_select");
    int stars_;
    std::function<void(int)> rate_;
};
