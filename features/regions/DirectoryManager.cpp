#include "features/regions/DirectoryManager.h"

namespace {

struct ServiceMapParam
{
    QString fzjg, wdlxdm, ywfw, wdmc, gps;
};
BOOST_DESCRIBE_STRUCT(ServiceMapParam, (), (fzjg, wdlxdm, ywfw, wdmc, gps))

struct ServiceMapService : Service<"/map/placesiteList", QList<ServiceMapData>, Host::Directory>
{
};

QString positionOf(const std::optional<Coordinate> &phone)
{
    const bool isKnown = phone && phone->latitude > 0 && phone->longitude > 0;
    return isKnown ? gpsOf(*phone) : QString();
}

} // namespace

void DirectoryManager::searchDirectoryWithKeyWord(const QString &keyWord, const QString &fzjg, const QString &ywfw,
                                                  const std::optional<Coordinate> &phone,
                                                  Answer<QList<DirectoryModel>> result)
{
    const ServiceMapParam param{.fzjg = fzjg, .wdlxdm = "", .ywfw = ywfw, .wdmc = keyWord, .gps = positionOf(phone)};
    request<ServiceMapService>(param, Ticket{.page = "1", .size = "1000", .encType = Ticket::deviceKeys},
                               converted<QList<ServiceMapData>>(std::move(result), placesOf));
}
