#pragma once

#include <QImage>

// Quality from 0 to 1. Transparent places become white.
QByteArray jpegData(const QImage &image, double quality);
