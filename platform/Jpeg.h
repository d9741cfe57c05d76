#pragma once

#include <QImage>

// Quality from 0 to 1. Transparent places become white.
QByteArray jpegData(const QImage &image, double quality);

// Proportionally narrower; a picture that is narrow enough stays as it is.
QImage scaledDownToWidth(const QImage &image, int width);
