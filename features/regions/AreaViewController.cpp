#include "features/regions/AreaViewController.h"

#include "ui/Text.h"

AreaViewController::AreaViewController(Chooser chooser, QString sheng, ProcityResultData city, Regions areas)
    : RegionListController(std::move(chooser), std::move(areas)), sheng_(std::move(sheng)), city_(std::move(city))
{
    setTitle("选择区域");
}

void AreaViewController::picked(const ProcityResultData &area)
{
    choose({.fzjg = area.fzjg,
            .ym = validOr(area.ym, city_.ym),
            .csmc = area.csmc,
            .provinceName = sheng_ + " " + city_.csmc});
}
