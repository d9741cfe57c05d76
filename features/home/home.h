// The home page and the news. What other rooms and features may use of them.
#pragma once

#include <memory>

class ViewController;

std::shared_ptr<ViewController> makeHomepageViewController();
std::shared_ptr<ViewController> makeHotMessageViewController();

/// Whether it is known which vehicles and licence the user has. While it isn't, a missing one means nothing: this says
/// so and offers to load them again. Ask it before anybody is sent to bind one.
bool knowsBindings();

/// Loads the messages, news and summary of a home page again and puts up the buttons that the account has.
void reloadHomepage(ViewController &homepage);
