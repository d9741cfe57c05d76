#pragma once

#include "features/regions/RegionListController.h"

/// The areas of a city.
class AreaViewController : public RegionListController
{
public:
    AreaViewController(Chooser opened, QString provinceName, ProcityResultData around, Regions areas);

protected:
    void picked(const ProcityResultData &area) override;

private:
    const QString sheng;
    const ProcityResultData city;
};
