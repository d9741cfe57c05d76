// Pictures as pixels: turned, or made ready for an upload.
#pragma once

#include <QImage>

/// Turned clockwise within its size: corners that turn outside are cut off.
QImage imageRotatedByDegrees(const QImage &image, double degrees);

QImage imageCompressForWidth(const QImage &image, int targetWidth); // its height in proportion

/// JPEG data of the picture, no wider than the width, in the best quality that stays within the limit of kilobytes.
/// Where even the poorest doesn't, that one is returned. No picture gives no data.
QByteArray compressImage(const QImage &image, int width, int maxKilobytes);
