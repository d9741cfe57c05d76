#pragma once

// Hands a web page, a call ("telprompt://...") or another app's address to the system.
// False when it is no such address or there is no program for it.
bool openUrl(const QString &address);

// The same for an address that a server named: only pages of the web open.
bool openWebPage(const QString &address);

// Opens the system's program for text messages, or else the one for mail, with this text to send. False where there is
// neither.
bool writeMessage(const QString &text);

// Where addresses go instead of the system, such as a test that wants to see them. An empty one ends that.
void redirectUrls(std::function<void(const QString &address)> receiver);
