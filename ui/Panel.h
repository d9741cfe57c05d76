// What alerts, choosers and pop-ups stand on: a view in a window of its own over the dimmed app.
#pragma once

#include "platform/View.h"

/// The lock of a signed-in app lies over its panels: what comes up meanwhile waits behind it.
constexpr double lockLevel = 20;

enum class Entrance { Fade, Pop, FromBelow, FromRight };

struct PanelOptions
{
    Entrance entrance = Entrance::Pop;
    bool animated = true;
    /// Only closePanel() closes it. Other panels also go by a tap beside them, by the back key, and when the app asks
    /// everything that covers it to go ("kHideModalNotification", "kHideImageViewController").
    bool mustAnswer = false;
    /// The app doesn't ask it to go: whoever had a look at another app finds it as he left it.
    bool stays = false;
    /// Its user may be signed out before he has read it: then it is there all the same.
    bool outlivesSignIn = false;
    /// It belongs to the lock, not to the app behind it.
    bool overLock = false;
    /// Takes the back key; false leaves it to the panel.
    std::function<bool()> back;
    /// Runs once, when the panel begins to go.
    std::function<void()> closed;
};

/// The content stays where its frame puts it on the screen. Several panels lie on one another.
void showPanel(const std::shared_ptr<View> &content, const PanelOptions &options = {});

/// Closes the panel that shows this view. Nothing where none does.
void closePanel(const View &inside, bool animated = true);
/// Whoever used the app has gone: closes them and action sheets, unanswered.
void closeAllPanels();
