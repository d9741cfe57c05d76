#include "features/regions/AreaViewController.h"

#include "ui/Text.h"

AreaViewController::AreaViewController(Chooser opened, QString provinceName, ProcityResultData around, Regions areas)
    : RegionListController(std::move(opened), std::move(areas)), sheng(std::move(provinceName)), city(std::move(around))
{
    setTitle("选择区域");
}

void AreaViewController::picked(const ProcityResultData &area)
{
    choose({.fzjg = area.fzjg,
            .ym = validOr(area.ym, city.ym),
            .csmc = area.csmc,
            .provinceName = sheng + " " + city.csmc});
}
