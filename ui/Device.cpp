#include "ui/Device.h"

#include "platform/Fingerprint.h"

#include <QStringList>

bool isSupportFingerPrint(const QString &machine)
{
    static const QStringList without{"iPhone1", "iPhone2", "iPhone3", "iPhone4", "iPhone5",
                                     "iPad1",   "iPad2",   "iPad3",   "iPad4"};
    if (!machine.startsWith("iPhone") && !machine.startsWith("iPad"))
        return Fingerprint::isAvailable();
    return !without.contains(machine.section(',', 0, 0)); // so that "iPhone10,1" isn't taken for an "iPhone1"
}
