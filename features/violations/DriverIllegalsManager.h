#pragma once

#include "core/BaseManager.h"
#include "features/violations/violations.h"

class DriverIllegalsManager : public BaseManager<DriverIllegalsManager>
{
public:
    void driverIllegal(int page, int size, Answer<QList<DriveLicenseVioResult>> result);
};
