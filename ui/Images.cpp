#include "ui/Images.h"

#include <QBuffer>

namespace {

QByteArray jpeg(const QImage &image, int quality)
{
    QBuffer buffer;
    buffer.open(QIODevice::WriteOnly);
    image.save(&buffer, "JPG", quality);
    return buffer.data();
}

} // namespace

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
    QByteArray data = jpeg(upload, best);
    for (int quality = best - step; quality > 0 && data.size() / 1024 > maxKilobytes; quality -= step)
        data = jpeg(upload, quality);
    return data;
}
