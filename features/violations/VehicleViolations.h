// All that is on record about one vehicle, and its years in numbers.
#pragma once

#include "core/Json.h"

/// One violation, whatever has become of it.
struct IllegalManagerModel
{
    QString xh, hphm;
    QString wfsj, wfdz, wfms;
    QString fkje, wfjfs;
    QString clbj; // "0": recorded by a camera and not yet handled; "1": handled; "2": enforced
    QString jkbj; // "0": not paid
    QString cjbj; // only of what was enforced

    bool isCamera = false; // there are pictures of it
};
BOOST_DESCRIBE_STRUCT(IllegalManagerModel, (), (xh, hphm, wfsj, wfdz, wfms, fkje, wfjfs, clbj, jkbj, cjbj))

struct AllVioOneVehData
{
    QList<IllegalManagerModel> suv;   // recorded by cameras
    QList<IllegalManagerModel> vio;   // handled
    QList<IllegalManagerModel> force; // enforced
    QString surveilCount, surveilScore, vioCount;
};
BOOST_DESCRIBE_STRUCT(AllVioOneVehData, (), (suv, vio, force, surveilCount, surveilScore, vioCount))

struct MyVioResultModel
{
    QList<IllegalManagerModel> resultArray; // enforced, then not handled, not paid, paid
    QString surveilCount, surveilScore;     // not yet handled, and their points
    QString vioCount;                       // handled and not yet paid

    static MyVioResultModel of(const AllVioOneVehData &data);
};

/// A class of violations within a year.
struct wfflArrayVios
{
    QString wffz, wfsm; // its code and name
    QString wfsl, fkje; // how many, and all their fines
};
BOOST_DESCRIBE_STRUCT(wfflArrayVios, (), (wffz, wfsm, wfsl, fkje))

struct VehVioStateData
{
    QList<wfflArrayVios> vios;
};
BOOST_DESCRIBE_STRUCT(VehVioStateData, (), (vios))

/// Asks for the violations of one class.
struct ViostaDetailParam
{
    QString hphm, hpzl, year, wffz;
};
BOOST_DESCRIBE_STRUCT(ViostaDetailParam, (), (hphm, hpzl, year, wffz))

struct ViostaDetailResultData
{
    QString wfsj, wfdz, wfms, fkje, wfjfs;
};
BOOST_DESCRIBE_STRUCT(ViostaDetailResultData, (), (wfsj, wfdz, wfms, fkje, wfjfs))
