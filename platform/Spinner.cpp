#include "platform/Spinner.h"

#include "platform/Animation.h"

#include <QPainter>

Spinner::Spinner(const QRectF &frame, const QColor &color) : View(frame), color_(color)
{
    setTouchable(false);
    setNeedsDisplay();
}

void Spinner::draw(QPainter &painter)
{
    const qreal pen = qMax(1.5, width() / 13);
    painter.setPen(QPen(color_, pen, Qt::SolidLine, Qt::RoundCap));
    painter.drawArc(bounds().adjusted(pen, pen, -pen, -pen), 0, 280 * 16);
}

void Spinner::movedToWindow()
{
    if (window())
        animate(1, [this] { setRotation(rotation() + 360); }, {}, {.times = 0, .linear = true});
    else
        setRotation(0); // ends the movement
}
