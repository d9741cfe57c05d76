#pragma once

#include <QString>

#include <functional>

/// The phone runs an app once. Who opens it again, perhaps with an address of its own scheme, comes to the running one.

/// True when another start of the app runs already: it has come to the front and got the address, which may be empty.
/// Of several starts at the same moment one gets false.
bool handToRunningApp(const QString &address);

/// Makes this the running app. What is no address but a message goes to the PushChannel. Addresses come from outside,
/// from anybody on this desktop: trust nothing in them.
void receiveAddresses(std::function<void(const QString &address)> opened);
