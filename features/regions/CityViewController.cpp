#include "features/regions/CityViewController.h"

#include "features/regions/AreaViewController.h"
#include "ui/Text.h"

CityViewController::CityViewController(Chooser opened, ProcityResultData around, Regions cities)
    : RegionListController(std::move(opened), std::move(cities)), province(std::move(around))
{
    setTitle(chooser->cityTitle);
}

// Only a city with a server of its own can know areas.
void CityViewController::picked(const ProcityResultData &city)
{
    if (!isValid(city.ym))
        return choose({.fzjg = city.fzjg, .ym = province.ym, .csmc = city.csmc, .provinceName = province.csmc});
    openRegion(city);
}

std::shared_ptr<ViewController> CityViewController::nextLevel(const ProcityResultData &city, const Regions &areas)
{
    return make<AreaViewController>(chooser, province.csmc, city, areas);
}
