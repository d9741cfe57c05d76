// The home page and the news. What other rooms and features may use of them.
#pragma once

#include <memory>

class ViewController;

std::shared_ptr<ViewController> makeHomepageViewController();
std::shared_ptr<ViewController> makeHotMessageViewController();

/// From now on the messages that the administration sends to this phone are kept, and counted on the home page.
void receiveMessages();

/// Loads the messages, news and summary of a home page again and puts up the buttons that the account has.
void reloadHomepage(ViewController &homepage);
