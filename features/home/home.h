// The home page and the news. What other rooms and features may use of them.
#pragma once

#include "core/Reply.h"

#include <memory>

class ViewController;

std::shared_ptr<ViewController> makeHomepageViewController();
std::shared_ptr<ViewController> makeHotMessageViewController();

/// Asks what the user has: after a success the session knows his vehicles and his licence, and the home page counts
/// them.
void loadSummary(Answer<Nothing> result);
/// Something was bound or unbound, perhaps. Nobody knows what the user has until the next summary, which is loaded now.
void renewSummary();

/// From now on the messages that the administration sends to this phone are kept, and counted on the home page.
void receiveMessages();

/// Loads the messages, news and summary of a home page again and puts up the buttons that the account has.
void reloadHomepage(ViewController &homepage);
