// The home page and the news. What other rooms and features may use of them.
#pragma once

#include <memory>

class ViewController;

std::shared_ptr<ViewController> makeHomepageViewController();
std::shared_ptr<ViewController> makeHotMessageViewController();

/// Loads the messages, news and summary of a home page again and puts up the buttons that the account has.
void reloadHomepage(ViewController &homepage);
