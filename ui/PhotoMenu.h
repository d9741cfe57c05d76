#pragma once

#include <QImage>
#include <QString>

#include <functional>

struct PhotoChoice
{
    QString title = QStringLiteral("请选择照片来源"); // may be empty
    QString library = QStringLiteral("从相册选择");
    /// Lets a person choose a square part of the photo.
    bool square = false;
};

/// Asks whether to take a photo or to pick one, and answers it; cancelling answers nothing. Whatever of this is open
/// closes when the app goes to the background or the session ends ("kHideImageViewController").
void choosePhoto(const PhotoChoice &choice, std::function<void(const QImage &)> chosen);
