// Short messages over a view: a toast, a "please wait", and what a list says when it is empty.
#pragma once

#include <QString>

#include <functional>

class View;

/// A dark box near the view's bottom edge for five seconds, in place of the one before, wherever that was. Nothing for
/// a text without content, for a part of what shows already, or on a view out of sight while another toast shows. What
/// must outlive its screen goes on the key window. Behind a lock it waits for the user, who has the whole time to read
/// it once he has unlocked ("kUnlocked"): whoever holds the phone before need not be him.
void makeToast(View &view, const QString &text);
void makeToastOnKeyWindow(const QString &text);
/// Somebody may be reading one, and should be left to it by what he hasn't asked for.
bool isToastInSight();

/// A spinner in the middle of the view, which takes no touches meanwhile. Every call needs its own hideToastActivity().
void makeToastActivity(View &view, const QString &text);
void hideToastActivity(View &view);

/// Covers an empty list with a picture and the message, in place of the one before. A tap on it runs the action.
void showBlankViewWithMessage(View &view, const QString &message, std::function<void()> action = {});
void hideBlankView(View &view);
/// What stands in the place of something that didn't come, and loads it again when tapped.
inline constexpr auto notLoaded = "加载失败，点击重新加载";
/// Offers that for a whole view, in the same way.
void showFailedLoad(View &view, std::function<void()> reload);
