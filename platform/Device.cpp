#include "platform/Device.h"

#include "platform/Documents.h"

const Device &Device::current()
{
    static const Device device{QSysInfo::machineHostName(), QSysInfo::currentCpuArchitecture(), QSysInfo::productType(),
                               QSysInfo::productVersion()};
    return device;
}
