#include "platform/Device.h"

#include "platform/Documents.h"

const Device &Device::current()
{
    static const Device device{QSysInfo::machineHostName(), QSysInfo::currentCpuArchitecture(), QSysInfo::productType(),
                               QSysInfo::productVersion()};
    return device;
}

std::optional<double> Device::batteryLevel()
{
    const QDir supplies("/sys/class/power_supply");
    for (const QString &battery : supplies.entryList({"BAT*"}))
        if (const auto percent = readFile(supplies.filePath(battery + "/capacity")))
            return percent->trimmed().toInt() / 100.;
    return {};
}
