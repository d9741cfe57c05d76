#pragma once

#include <QStringList>

#include <functional>

/// A titled list over the dimmed screen; the current text stands out. `chosen` gets the row of the tapped one.
void chooseFrom(const QString &title, const QStringList &texts, const QString &current,
                std::function<void(int)> chosen);
