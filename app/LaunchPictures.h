#pragma once

#include <functional>
#include <memory>

/// Lies over the whole app, alerts included, until it fades away. It begins with the launch picture.
class LaunchCover;
std::shared_ptr<LaunchCover> coverWithLaunchPicture();

/// Goes on with the stored advert or, on the first launch, the guide pages. `done` runs when the app is uncovered.
/// A fresh advert is fetched for the next start.
void showLaunchPictures(const std::shared_ptr<LaunchCover> &cover, std::function<void()> done);
