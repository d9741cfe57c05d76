// Pictures over the whole screen, on black.
#pragma once

#include "platform/ImageView.h"

struct FullScreenPicture
{
    /// The small picture, out of which the large one grows and to which it returns.
    std::shared_ptr<ImageView> source;
    /// Where the large one is to be had, if it isn't the same.
    QString url;
};

/// Begins with the one at the index; a swipe leads to the others. A tap closes it, and so does pulling the picture up
/// or down; a double tap brings it nearer. With `deletePressed` there is a button that closes the viewer and then runs
/// it.
void showPictures(const std::vector<FullScreenPicture> &pictures, int first = 0,
                  std::function<void()> deletePressed = {});
