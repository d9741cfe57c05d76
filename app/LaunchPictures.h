#pragma once

#include <functional>

/// Covers the start with the launch picture, then with the stored advert or, on the first launch, the guide pages.
/// `done` runs when the app is uncovered. A fresh advert is fetched for the next start.
void showLaunchPictures(std::function<void()> done);
