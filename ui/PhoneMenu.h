#pragma once

#include <QStringList>

/// Calls the number, or asks first which one where there are several. Nothing for none.
void callOneOf(const QStringList &numbers);
