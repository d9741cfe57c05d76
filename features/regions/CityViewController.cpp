#include "features/regions/CityViewController.h"

#include "features/regions/AreaViewController.h"
#include "ui/Text.h"

CityViewController::CityViewController(Chooser chooser, ProcityResultData province, Regions cities)
    : RegionListController(std::move(chooser), std::move(cities)), province_(std::move(province))
{
    setTitle(chooser_->cityTitle);
}

// Only a city with a server of its own can know areas.
void CityViewController::picked(const ProcityResultData &city)
{
    if (!isValid(city.ym))
        return choose({.fzjg = city.fzjg, .ym = province_.ym, .csmc = city.csmc, .provinceName = province_.csmc});
    openRegion(city);
}

std::shared_ptr<ViewController> CityViewController::nextLevel(const ProcityResultData &city, const Regions &areas)
{
    return make<AreaViewController>(chooser_, province_.csmc, city, areas);
}
