#pragma once

#include "platform/Image.h"

#include <functional>

/// Fetches a picture from a web address, or from memory or disk where it was fetched before. The answer is null when
/// there is none. It comes within this call when the picture is in memory, else later.
void fetchImage(const QString &address, std::function<void(const Image &image)> done);
