#pragma once

#include "platform/ViewController.h"

#include <QImage>

enum class PhotoSource { Library, Camera };

/// Shows the photos over the whole app, upright whichever way they were taken, and answers the one that was picked.
/// With `square` a person first chooses a square part of it, or less to see it whole. Cancelling answers nothing.
/// The screen that comes back can be closed from outside with dismiss(), also when it is closed already.
/// The library holds the desktop's pictures and downloads, or the folder that QIRO_PHOTOS names.
std::shared_ptr<ViewController> pickPhoto(PhotoSource source, bool square,
                                          std::function<void(const QImage &photo)> picked);
