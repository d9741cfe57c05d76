// What the phone's model says about its parts.
#pragma once

#include <QString>

/// Whether a model such as "iPhone9,1" has a fingerprint sensor. The name of any other machine says nothing about that:
/// there the sensor itself is asked.
bool isSupportFingerPrint(const QString &machine);
