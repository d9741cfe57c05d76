// What the phone's model says about its parts.
#pragma once

#include <QString>

/// Whether a model such as "iPhone9,1" has a fingerprint sensor. Whether it can be used now, only the sensor tells.
bool isSupportFingerPrint(const QString &machine);
