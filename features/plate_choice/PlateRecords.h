// What the platform says and asks about the choice of a number. Owners have the same fields in all of them: `clsbdh` is
// the vehicle's identification number, `zsxxdz` where the owner lives, `zzxxdz` where his post goes.
#pragma once

#include "core/Json.h"

/// What the office still grants, and until when.
struct ChoiceLimits
{
    int validCount = 0; // tries with a number of one's own
    int randCount = 0;  // draws
    int xhMinNum = 0;   // seconds to wait before each try
    int tempTime = 0;   // seconds to confirm a drawn number; 0 where the office doesn't say
    QString sjhpgs;     // how many numbers one draw brings
    QString startTime, endTime;
};
BOOST_DESCRIBE_STRUCT(ChoiceLimits, (), (validCount, randCount, xhMinNum, tempTime, sjhpgs, startTime, endTime))
using AppvehxhCheckhdResultData = ChoiceLimits;

/// For whom a number is chosen, and for which vehicle.
struct PlateOwner
{
    QString clsbdh, sfzmmc, sfzmhm, syr, sjhm;
};
BOOST_DESCRIBE_STRUCT(PlateOwner, (), (clsbdh, sfzmmc, sfzmhm, syr, sjhm))

struct vehxhDeptData
{
    QString glbm, bmmc, fzjg;
};
BOOST_DESCRIBE_STRUCT(vehxhDeptData, (), (glbm, bmmc, fzjg))

/// A division, with the office that serves it.
struct XzqhListData
{
    QString xzqh, qhmc, fzjg, glbm, bmmc;
};
BOOST_DESCRIBE_STRUCT(XzqhListData, (), (xzqh, qhmc, fzjg, glbm, bmmc))

struct XHVehDept
{
    vehxhDeptData vehxhDept;
    QString hdms; // "1": its segments are for all of its divisions
    QList<XzqhListData> xzqhList;
};
BOOST_DESCRIBE_STRUCT(XHVehDept, (), (vehxhDept, hdms, xzqhList))

struct AppvehxhIndexResultData
{
    QString zero; // the issuing office of a choice that the user has begun
    QList<XHVehDept> one;
};
BOOST_DESCRIBE_STRUCT(AppvehxhIndexResultData, (), (zero, one))

/// A choice that waits for its number.
struct OneData : ChoiceLimits, PlateOwner
{
};
BOOST_DESCRIBE_STRUCT(OneData, (ChoiceLimits, PlateOwner), ())

/// A number that was chosen. Without `hphm` there is none.
struct TwoData : PlateOwner
{
    QString hphm;
    QString lxdh, dzyx, yzbm, zzxxdz, zsxxdz;
    QString qrrq;   // the last day to register the vehicle
    QString xhjgxz; // what the office has to say about it
};
BOOST_DESCRIBE_STRUCT(TwoData, (PlateOwner), (hphm, lxdh, dzyx, yzbm, zzxxdz, zsxxdz, qrrq, xhjgxz))

struct AppvehxhCheckUserResultData
{
    std::optional<OneData> one;
    TwoData two;
};
BOOST_DESCRIBE_STRUCT(AppvehxhCheckUserResultData, (), (one, two))

struct AppvehxhCheckhdParam
{
    QString glbm, xzqh, fzjg;
};
BOOST_DESCRIBE_STRUCT(AppvehxhCheckhdParam, (), (glbm, xzqh, fzjg))

/// The contact and the invoice that the platform has kept.
struct AppvehxhCheckUserDefaultResultData
{
    QString clsbdh, fpdm, fphm, yzbm, zzxxdz, zsxxdz;
};
BOOST_DESCRIBE_STRUCT(AppvehxhCheckUserDefaultResultData, (), (clsbdh, fpdm, fphm, yzbm, zzxxdz, zsxxdz))

struct AppvehxhCheckClsbdhParam
{
    QString clsbdh, fpdm, fphm, yzbm, zzxxdz, zsxxdz, lxdh, dzyx;
};
BOOST_DESCRIBE_STRUCT(AppvehxhCheckClsbdhParam, (), (clsbdh, fpdm, fphm, yzbm, zzxxdz, zsxxdz, lxdh, dzyx))

struct AppvehxhCheckClsbdhResultData
{
    QString bmmc; // the issuing authority
    QString hpt;  // how the numbers that the owner may choose begin
    QString sfzmhm, sfzmmc, sjhm, xm;
    AppvehxhCheckUserDefaultResultData vehinfo;
};
BOOST_DESCRIBE_STRUCT(AppvehxhCheckClsbdhResultData, (), (bmmc, hpt, sfzmhm, sfzmmc, sjhm, xm, vehinfo))

struct AppvehxhGetCandidateVehXhParam
{
    QString numbers;
};
BOOST_DESCRIBE_STRUCT(AppvehxhGetCandidateVehXhParam, (), (numbers))

/// A number to check, to lock or to confirm.
struct AppvehxhCheckHphmParam
{
    QString hpzl, hphm;
};
BOOST_DESCRIBE_STRUCT(AppvehxhCheckHphmParam, (), (hpzl, hphm))

struct AppvehxhCheckHphmResultData
{
    QString errorinfo; // why the number was refused
    int validCount = 0;
    TwoData two;
};
BOOST_DESCRIBE_STRUCT(AppvehxhCheckHphmResultData, (), (errorinfo, validCount, two))

struct AppvehxhGetrandphmParam
{
    QString hpzl;
    std::optional<int> excludeFour;
    int cancelBefore = 1; // the numbers of the last draw are given up
};
BOOST_DESCRIBE_STRUCT(AppvehxhGetrandphmParam, (), (hpzl, excludeFour, cancelBefore))

struct AppvehxhGetrandphmResultData
{
    int randCount = 0;
    QString hphms; // each number followed by a comma
};
BOOST_DESCRIBE_STRUCT(AppvehxhGetrandphmResultData, (), (randCount, hphms))

struct AppvehxhLockrandhphmResultData
{
    TwoData two;
};
BOOST_DESCRIBE_STRUCT(AppvehxhLockrandhphmResultData, (), (two))
using AppvehxhConfirmResultData = AppvehxhLockrandhphmResultData;

struct AppvehxhUnlocktemphphmParam
{
    QString type;
};
BOOST_DESCRIBE_STRUCT(AppvehxhUnlocktemphphmParam, (), (type))

struct AppvehxhgetXhDeptListParam
{
    QString fzjg;
};
BOOST_DESCRIBE_STRUCT(AppvehxhgetXhDeptListParam, (), (fzjg))

struct AppvehxhgetXhDeptListResultData
{
    QString glbm, bmmc;
};
BOOST_DESCRIBE_STRUCT(AppvehxhgetXhDeptListResultData, (), (glbm, bmmc))

struct AppvehxhGetHdListParam
{
    QString glbm;
    QString tfqk = "2"; // "2": released already, "1": to be released
    QString kssj, jssj; // the first and the last day of their release
};
BOOST_DESCRIBE_STRUCT(AppvehxhGetHdListParam, (), (glbm, tfqk, kssj, jssj))

struct AppvehxhGetHdListResulthds
{
    QString subhd, tfrq; // a segment and the day of its release
};
BOOST_DESCRIBE_STRUCT(AppvehxhGetHdListResulthds, (), (subhd, tfrq))

struct AppvehxhGetHdListResultData
{
    QString hdms; // a description of them all
    int totalCount = 0;
    QList<AppvehxhGetHdListResulthds> hds;
};
BOOST_DESCRIBE_STRUCT(AppvehxhGetHdListResultData, (), (hdms, totalCount, hds))
