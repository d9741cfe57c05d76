// The personal centre, the settings and their tools. What other rooms and features may use.
#pragma once

#include <QString>

#include <functional>
#include <memory>

class BaseViewController;
class ViewController;

/// The fourth tab.
std::shared_ptr<ViewController> makeUserViewController();

/// Reads a QR code with the camera and opens what it stands for.
void openScanner(BaseViewController &from);

/// Has the account's phone number proven and replaced. `changed` gets the new one.
void changePhone(BaseViewController &from, std::function<void(const QString &phone)> changed);
