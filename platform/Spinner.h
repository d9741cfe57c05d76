#pragma once

#include "platform/View.h"

/// Turns for as long as it is on the screen.
class Spinner : public View
{
public:
    explicit Spinner(const QRectF &frame = {0, 0, 40, 40}, const QColor &color = Qt::white);

protected:
    void draw(QPainter &painter) override;
    void movedToWindow() override;

private:
    QColor color_;
};
