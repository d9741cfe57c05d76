#include "features/regions/RegionManager.h"

namespace {

struct ProcityParam
{
    QString sfdm;
};
BOOST_DESCRIBE_STRUCT(ProcityParam, (), (sfdm))

struct CityByPositionParam
{
    QString csmc;
};
BOOST_DESCRIBE_STRUCT(CityByPositionParam, (), (csmc))

// clang-format off
struct ProcityService : BufferService<"/user/getprocity", QList<ProcityResultData>, Host::National> {};
struct CityService : Service<"/user/getDetailcity", QList<ProcityResultData>, Host::National> {};
struct CityByPositionService : Service<"/user/getCityByPosition", CityByPositionResultData, Host::National> {};
struct CityByPositionNextService : Service<"/user/getCityByPositionNext", CityByPositionNextResultData> {};
// clang-format on

// Regions are asked for before anybody has signed in, so always with the keys of the device.
Ticket ticketTo(const QString &url)
{
    return {.encType = Ticket::deviceKeys, .host = url};
}

} // namespace

void RegionManager::provinceList(const QString &url, Answer<QList<ProcityResultData>> result)
{
    request<ProcityService>(ticketTo(url), std::move(result));
}

void RegionManager::keptProvinceList(Answer<QList<ProcityResultData>> result)
{
    request<ProcityService>(Ticket{.loadCache = "1"}, std::move(result));
}

void RegionManager::cityList(const ProcityResultData &region, Answer<QList<ProcityResultData>> result)
{
    request<CityService>(ProcityParam{region.csdm}, ticketTo(region.ym), std::move(result));
}

void RegionManager::getCityByPosition(const QString &city, Answer<CityByPositionResultData> result)
{
    request<CityByPositionService>(CityByPositionParam{city}, ticketTo({}), std::move(result));
}

void RegionManager::getCityByPositionNext(const QString &city, const QString &url,
                                          Answer<CityByPositionNextResultData> result)
{
    request<CityByPositionNextService>(CityByPositionParam{city}, ticketTo(url), std::move(result));
}
