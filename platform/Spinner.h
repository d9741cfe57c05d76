#pragma once

#include "platform/View.h"

/// A ring that turns for as long as something is on its way.
class Spinner : public View
{
public:
    explicit Spinner(const QRectF &frame, const QColor &color = QColor(0x99, 0x99, 0x99));

    void start();
    void stop();

protected:
    void draw(QPainter &painter) override;

private:
    QColor color_;
};
