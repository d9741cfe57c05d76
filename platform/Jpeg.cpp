#include "platform/Jpeg.h"

#include <QPainter>

static QImage onWhite(const QImage &image)
{
    QImage opaque(image.size(), QImage::Format_RGB32);
    opaque.fill(Qt::white);
    QPainter(&opaque).drawImage(opaque.rect(), image);
    return opaque;
}

QByteArray jpegData(const QImage &image, double quality)
{
    QBuffer buffer;
    (image.hasAlphaChannel() ? onWhite(image) : image).save(&buffer, "JPEG", qRound(qBound(0., quality, 1.) * 100));
    return buffer.data();
}
