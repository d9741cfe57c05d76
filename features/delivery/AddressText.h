#pragma once

#include "features/delivery/delivery.h"
#include "ui/Text.h"

/// An address in one line. Licences are sent to what its parts say, vehicles' documents to the line that the platform
/// keeps.
inline QString addressText(const PostAddressModel &address, bool isLicence)
{
    const QString parts = address.dqsf + address.dqcs + address.dqqh + address.dqjd;
    return isLicence ? validOr(parts, address.sjrdz) : address.sjrdz;
}
