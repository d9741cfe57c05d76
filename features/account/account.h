// The personal centre, the settings and their tools. What other rooms and features may use.
#pragma once

#include <memory>

class BaseViewController;
class ViewController;

/// The fourth tab.
std::shared_ptr<ViewController> makeUserViewController();

/// Reads a QR code with the camera and opens what it stands for.
void openScanner(BaseViewController &from);
