#pragma once

#include "core/BaseManager.h"

/// A province, a city or an area. Each province has a server of its own, and so may a city.
struct ProcityResultData
{
    QString csdm, csmc; // its code and name
    QString fzjg;       // its issuing office
    QString ym;         // its server
};
BOOST_DESCRIBE_STRUCT(ProcityResultData, (), (csdm, csmc, fzjg, ym))

struct CityByPositionResultData
{
    QString csdm, csmc, fzjg, ym;
    QString state; // "0": final; else the server at `ym` knows better
};
BOOST_DESCRIBE_STRUCT(CityByPositionResultData, (), (csdm, csmc, fzjg, ym, state))

struct CityByPositionNextResultData
{
    QString csmc, fzjg, ym;
};
BOOST_DESCRIBE_STRUCT(CityByPositionNextResultData, (), (csmc, fzjg, ym))

/// Finds the servers of the country's regions.
class RegionManager : public BaseManager<RegionManager>
{
public:
    /// The provinces that can be chosen, as the server at `url` knows them; without one, the national service.
    void provinceList(const QString &url, Answer<QList<ProcityResultData>> result);
    /// The same as the last answer had it; no answer comes when there was none.
    void keptProvinceList(Answer<QList<ProcityResultData>> result);

    /// The parts of a province or a city. ResultCodeList::NoData: it has none and is chosen as a whole.
    void cityList(const ProcityResultData &region, Answer<QList<ProcityResultData>> result);

    /// Finds a city by its name, written without "市".
    void getCityByPosition(const QString &city, Answer<CityByPositionResultData> result);
    /// The same at the server to which the first answer referred.
    void getCityByPositionNext(const QString &city, const QString &url, Answer<CityByPositionNextResultData> result);
};
