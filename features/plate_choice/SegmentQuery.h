#pragma once

#include "features/plate_choice/ChooseCarNumManager.h"

/// Which published segments somebody looks for. It has a server of its own: a choice that is under way keeps its.
struct SegmentQuery
{
    IssuingOffice office;
    QString cityName;

    /// The vehicle offices of the city; nothing until they have come. The list begins with the first one's segments.
    std::optional<QList<AppvehxhgetXhDeptListResultData>> offices = {};
    QString bmmc = {}; // the chosen one's name
    AppvehxhGetHdListParam param = {};

    void setCity(const ProcityResultDataProvCity &region)
    {
        cityName = region.csmc;
        office = IssuingOffice::of(region);
        offices.reset();
        choose({});
    }
    void setOffices(const QList<AppvehxhgetXhDeptListResultData> &list)
    {
        offices = list;
        choose(list.value(0));
    }
    void choose(const AppvehxhgetXhDeptListResultData &vehicleOffice)
    {
        bmmc = vehicleOffice.bmmc;
        param.glbm = vehicleOffice.glbm;
    }
};
