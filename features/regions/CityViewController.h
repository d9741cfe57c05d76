#pragma once

#include "features/regions/RegionListController.h"

/// The cities of a province.
class CityViewController : public RegionListController
{
public:
    CityViewController(Chooser chooser, ProcityResultData province, Regions cities);

protected:
    void picked(const ProcityResultData &city) override;
    std::shared_ptr<ViewController> nextLevel(const ProcityResultData &city, const Regions &areas) override;

private:
    const ProcityResultData province_;
};
