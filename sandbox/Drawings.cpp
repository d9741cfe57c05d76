#include "sandbox/Drawings.h"

#include "platform/Codes.h"

#include <QtCore/QBuffer>
#include <QtGui/QPainter>
#include <QtGui/QPainterPath>

namespace sandbox {

QByteArray png(const QImage &image)
{
    QBuffer buffer;
    image.save(&buffer, "PNG");
    return buffer.data();
}

namespace {

// Four times of day and weather over one road.
struct Scene
{
    QColor skyTop, skyBottom, sun, far, near, road;
    QPointF sunAt;
    bool rains, snows;
};

const Scene scenes[roadScenes] = {
    {0x5b4b9a, 0xffb27a, 0xfff0c4, 0x8e5f9e, 0x4d3d78, 0x2f2a4a, {410, 118}, false, false},
    {0x46617d, 0xa9bfd0, 0xd8e4ec, 0x7e97ab, 0x4d677d, 0x33424f, {120, 60}, true, false},
    {0x2fa7c4, 0xd9f5e6, 0xffffff, 0x8fd3b0, 0x43a878, 0x46586a, {470, 56}, false, false},
    {0x6fa3dd, 0xeef6ff, 0xffffff, 0xb9d0ea, 0x7f9dc4, 0x5a6b82, {90, 58}, false, true},
};

constexpr QSize pictureSize(580, 226);

QPainterPath hills(int height, int wave, int ground)
{
    QPainterPath path(QPointF(0, ground));
    for (int x = 0; x <= pictureSize.width(); x += 4)
        path.lineTo(x, ground - height - height * 0.5 * std::sin(x / double(wave)) * std::cos(x / (wave * 2.3)));
    path.lineTo(pictureSize.width(), ground);
    return path;
}

void drawBridge(QPainter &painter, const QColor &color)
{
    constexpr int deck = 166;
    painter.setPen(QPen(color, 5));
    painter.drawLine(0, deck, pictureSize.width(), deck);
    for (const int tower : {150, 430}) {
        painter.setPen(QPen(color, 7));
        painter.drawLine(tower, 52, tower, deck);
        painter.setPen(QPen(color, 1.3));
        for (int reach = 16; reach <= 136; reach += 15)
            for (const int side : {-1, 1})
                painter.drawLine(QPointF(tower, 54 + reach * 0.2), QPointF(tower + side * reach, deck));
    }
}

void drawCar(QPainter &painter, const QPointF &at, const QColor &color)
{
    painter.save();
    painter.translate(at);
    painter.setPen(Qt::NoPen);
    QPainterPath cabin(QPointF(16, 17));
    cabin.cubicTo(24, 2, 28, 0, 40, 0);
    cabin.cubicTo(56, 0, 60, 4, 72, 17);
    painter.setBrush(color.darker(112));
    painter.drawPath(cabin);
    QPainterPath window(QPointF(23, 16));
    window.cubicTo(28, 6, 31, 4, 40, 4);
    window.cubicTo(52, 4, 55, 7, 64, 16);
    painter.setBrush(QColor(0xe6f4ff));
    painter.drawPath(window);
    painter.setBrush(color);
    painter.drawRoundedRect(QRectF(0, 15, 92, 17), 8, 8);
    painter.setBrush(QColor(0xfff3b0));
    painter.drawRoundedRect(QRectF(86, 19, 6, 5), 2, 2);
    for (const int wheel : {21, 71}) {
        painter.setBrush(QColor(0x1d2530));
        painter.drawEllipse(QPointF(wheel, 32), 8.5, 8.5);
        painter.setBrush(QColor(0xd5dde6));
        painter.drawEllipse(QPointF(wheel, 32), 3.6, 3.6);
    }
    painter.restore();
}

void drawWeather(QPainter &painter, const Scene &scene)
{
    QRandomGenerator random(7);
    for (int drop = 0; drop < 90; ++drop) {
        const QPointF at(random.bounded(pictureSize.width()), random.bounded(pictureSize.height()));
        if (scene.rains) {
            painter.setPen(QPen(QColor(255, 255, 255, 90), 1.5));
            painter.drawLine(at, at + QPointF(-5, 15));
        } else if (scene.snows) {
            painter.setPen(Qt::NoPen);
            painter.setBrush(QColor(255, 255, 255, 200));
            painter.drawEllipse(at, 1 + drop % 3, 1 + drop % 3);
        }
    }
}

} // namespace

QImage drawRoad(int index)
{
    const Scene &scene = scenes[qBound(0, index, roadScenes - 1)];
    QImage image(pictureSize, QImage::Format_RGB32);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    QLinearGradient sky(0, 0, 0, 170);
    sky.setColorAt(0, scene.skyTop);
    sky.setColorAt(1, scene.skyBottom);
    painter.fillRect(image.rect(), sky);
    painter.setPen(Qt::NoPen);
    for (const int halo : {54, 40, 27}) {
        QColor light = scene.sun;
        light.setAlpha(halo == 27 ? 235 : 50);
        painter.setBrush(light);
        painter.drawEllipse(scene.sunAt, halo, halo);
    }
    painter.setBrush(scene.far);
    painter.drawPath(hills(scene.snows ? 70 : 42, 46, 176));
    painter.setBrush(scene.near);
    painter.drawPath(hills(24, 31, 176));
    if (index == 0)
        drawBridge(painter, QColor(0x2a2246));
    painter.fillRect(0, 168, pictureSize.width(), 58, scene.road);
    painter.setPen(QPen(QColor(255, 255, 255, 190), 3, Qt::DashLine));
    painter.drawLine(0, 197, pictureSize.width(), 197);
    drawCar(painter, {90, 146}, 0xef6b60);
    drawCar(painter, {300, 146}, index == 2 ? 0x2fb383 : 0xffffff);
    drawWeather(painter, scene);
    return image;
}

QImage drawPortrait(int person)
{
    constexpr QRgb shirts[] = {0x2c66a8, 0x2e8b74, 0x8a5aa8, 0xc2643f};
    QImage image(240, 320, QImage::Format_RGB32);
    image.fill(QColor(0xdfeaf6));
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    painter.setBrush(QColor(shirts[qAbs(person) % std::size(shirts)]));
    painter.drawEllipse(QPointF(120, 330), 105, 100);
    painter.setBrush(QColor(0xe9b995));
    painter.drawRoundedRect(QRectF(98, 190, 44, 58), 18, 18);
    painter.setBrush(QColor(0x2b2622));
    painter.drawEllipse(QPointF(120, 128), 66, 74);
    painter.setBrush(QColor(0xf6cfae));
    painter.drawEllipse(QPointF(120, 142), 54, 64);
    painter.setBrush(QColor(0x2b2622));
    painter.drawChord(QRectF(64, 66, 112, 96), 10 * 16, 160 * 16);
    for (const int eye : {100, 140})
        painter.drawEllipse(QPointF(eye, 146), 4.5, 4.5);
    painter.setPen(QPen(QColor(0xb4694f), 3.5, Qt::SolidLine, Qt::RoundCap));
    painter.drawArc(QRectF(102, 156, 36, 22), 200 * 16, 140 * 16);
    return image;
}

QImage codePicture(const QString &text, int side)
{
    const QImage code = drawCode(text);
    const int whole = qMax(1, side / code.width()) * code.width(); // all modules alike
    return code.scaled(whole, whole);
}

} // namespace sandbox
