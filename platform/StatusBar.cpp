#include "platform/StatusBar.h"

#include "platform/TextLayout.h"

#include <QPainter>
#include <QTime>

StatusBar::StatusBar()
{
    setTouchable(false);
    setNeedsDisplay();
    QObject::connect(&minute_, &QTimer::timeout, &minute_, [this] { setNeedsDisplay(); });
    minute_.setTimerType(Qt::PreciseTimer);
}

void StatusBar::draw(QPainter &painter)
{
    const QColor color = Qt::white;
    painter.setPen(color);
    painter.setFont(systemFont(12, true));
    const QTime now = QTime::currentTime();
    painter.drawText(bounds(), Qt::AlignCenter, now.toString("HH:mm"));
    minute_.start(60'000 - now.msecsSinceStartOfDay() % 60'000);

    const QRectF battery(width() - 32, 5.5, 21, 9);
    painter.setPen(QPen(color, 1));
    painter.drawRoundedRect(battery, 2, 2);
    painter.setPen(Qt::NoPen);
    painter.setBrush(color);
    painter.drawRoundedRect(battery.adjusted(2, 2, -2, -2), 1, 1);
    painter.drawRoundedRect(QRectF(battery.right() + 1, 8, 2, 4), 1, 1);
}
