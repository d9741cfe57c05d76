#pragma once

#include <memory>

class View;

/// Shows a picture or the like in the middle of the dimmed screen, with a round button that closes it. There is one at
/// a time: the next takes its place. A view larger than the screen is shown smaller.
void showWithContentView(const std::shared_ptr<View> &content);
