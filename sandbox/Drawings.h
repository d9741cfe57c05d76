#pragma once

#include <QtGui/QImage>

// Pictures that several handlers send.
namespace sandbox {

QByteArray png(const QImage &image);

// Four times of day and weather over one road.
constexpr int roadScenes = 4;
QImage drawRoad(int scene);

QImage drawPortrait(int person);

// A QR code of about this size.
QImage codePicture(const QString &text, int side);

} // namespace sandbox
