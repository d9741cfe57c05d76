#include "ui/Images.h"

#include "platform/Jpeg.h"

#include <QPainter>

QImage imageRotatedByDegrees(const QImage &image, double degrees)
{
    QImage turned(image.size(), QImage::Format_ARGB32_Premultiplied);
    turned.fill(Qt::transparent);
    QPainter painter(&turned);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    const QPointF middle = QRectF(image.rect()).center();
    painter.translate(middle);
    painter.rotate(degrees);
    painter.drawImage(-middle, image);
    return turned;
}

QImage imageCompressForWidth(const QImage &image, int targetWidth)
{
    return image.scaledToWidth(targetWidth, Qt::SmoothTransformation);
}

QByteArray compressImage(const QImage &image, int width, int maxKilobytes)
{
    if (image.isNull())
        return {};
    const QImage upload = image.width() > width ? imageCompressForWidth(image, width) : image;
    constexpr int best = 100, step = 5;
    QByteArray data = jpegData(upload, 1);
    for (int quality = best - step; quality > 0 && data.size() / 1024 > maxKilobytes; quality -= step)
        data = jpegData(upload, quality / 100.);
    return data;
}
