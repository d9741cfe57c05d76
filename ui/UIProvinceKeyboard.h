#pragma once

#include <QString>

#include <functional>

/// Keys for the character that begins a plate, at the bottom of the screen.
void chooseProvince(std::function<void(const QString &character)> chosen);
