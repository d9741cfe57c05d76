#include "platform/Spinner.h"

#include "platform/Animation.h"

#include <QPainter>

Spinner::Spinner(const QRectF &frame, const QColor &color) : View(frame), color_(color)
{
    setTouchable(false);
    setHidden(true);
    setNeedsDisplay();
}

void Spinner::start()
{
    if (!isHidden())
        return;
    setHidden(false);
    setRotation(0);
    animate(1, [this] { setRotation(360); }, {}, {.times = 0, .linear = true});
}

void Spinner::stop()
{
    setHidden(true);
    setRotation(0);
}

void Spinner::draw(QPainter &painter)
{
    const qreal line = qMax(1.5, width() / 12);
    painter.setPen(QPen(color_, line, Qt::SolidLine, Qt::RoundCap));
    painter.drawArc(bounds().adjusted(line, line, -line, -line), 0, 280 * 16);
}
