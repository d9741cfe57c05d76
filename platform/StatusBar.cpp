#include "platform/StatusBar.h"

#include "platform/TextLayout.h"

#include <QPainter>
#include <QTime>

StatusBar::StatusBar()
{
    setTouchable(false);
    QObject::connect(&minute_, &QTimer::timeout, &minute_, [this] { beginMinute(); });
    minute_.setTimerType(Qt::PreciseTimer);
    beginMinute();
}

void StatusBar::beginMinute()
{
    setNeedsDisplay();
    minute_.start(60'000 - QTime::currentTime().msecsSinceStartOfDay() % 60'000);
}

void StatusBar::draw(QPainter &painter)
{
    const QColor color = Qt::white;
    painter.setPen(color);
    painter.setFont(systemFont(12, true));
    painter.drawText(bounds(), Qt::AlignCenter, QTime::currentTime().toString("HH:mm"));

    const QRectF battery(width() - 32, 5.5, 21, 9);
    painter.setPen(QPen(color, 1));
    painter.drawRoundedRect(battery, 2, 2);
    painter.setPen(Qt::NoPen);
    painter.setBrush(color);
    painter.drawRoundedRect(battery.adjusted(2, 2, -2, -2), 1, 1);
    painter.drawRoundedRect(QRectF(battery.right() + 1, 8, 2, 4), 1, 1);
}
