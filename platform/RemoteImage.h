#pragma once

#include "platform/Image.h"

#include <functional>

/// Most pictures show people or what is theirs, so they stay in memory. What is the same for everybody may go to disk.
enum class KeepPicture { InMemory, OnDisk };

/// Fetches a picture from a web address, or from where it was kept before. The answer is null when there is none. It
/// comes within this call when the picture is in memory, else later. It is unpacked for a place whose longer side has
/// so many points, however large it was sent.
void fetchImage(const QString &address, qreal side, std::function<void(const Image &image)> done,
                KeepPicture where = KeepPicture::InMemory);
/// Whose pictures they were has gone.
void forgetPictures();
