#pragma once

#include "features/regions/RegionListController.h"

/// The areas of a city.
class AreaViewController : public RegionListController
{
public:
    AreaViewController(Chooser chooser, QString sheng, ProcityResultData city, Regions areas);

protected:
    void picked(const ProcityResultData &area) override;

private:
    const QString sheng_;
    const ProcityResultData city_;
};
