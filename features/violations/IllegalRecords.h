// What the platform tells about violations that can be handled online.
#pragma once

#include "features/payments/payments.h"
#include "features/regions/DirectoryModel.h"
#include "features/violations/violations.h"

/// A vehicle whose violations are handled.
struct IllegalCarModel
{
    QString hphm, hpzl;
    QString fzjg; // its issuing office
    QString zt;   // its state, in words

    static IllegalCarModel of(const vehsData &vehicle)
    {
        return {.hphm = vehicle.hphm, .hpzl = vehicle.hpzl, .fzjg = vehicle.fzjg, .zt = vehicle.ztStr};
    }
};
BOOST_DESCRIBE_STRUCT(IllegalCarModel, (), (hphm, hpzl, fzjg, zt))

/// A violation that a camera has recorded.
struct IllegalRecordModel
{
    QString xh; // its number: two records with the same one are the same
    QString wfsj, wfdz, wfms;
    QString fkje, wfjfs;
    QString sfcl;   // "2": only at a counter
    QString zfqd;   // the payment channel; what is handled together shares it
    QString bdfzjg; // the office that handles it
    QString fsjg;   // the office of the place where it happened

    bool onlyAtCounter() const { return sfcl == u"2"; }
};
BOOST_DESCRIBE_STRUCT(IllegalRecordModel, (), (xh, wfsj, wfdz, wfms, fkje, wfjfs, sfcl, zfqd, bdfzjg, fsjg))

struct IllegalRecordListModel
{
    QString score;  // the points that are on the driving licence already
    QString sfdtcl; // "0": one record at a time
    QList<IllegalRecordModel> surveils;
};
BOOST_DESCRIBE_STRUCT(IllegalRecordListModel, (), (score, sfdtcl, surveils))

struct IllegalRecordDetailModel
{
    QStringList photos; // their addresses
};
BOOST_DESCRIBE_STRUCT(IllegalRecordDetailModel, (), (photos))

/// What is about to be handled, and how it can be paid.
struct IllegalRecordConfirmDataModel
{
    QString sffsdx; // "1": it takes an SMS code
    QString sfktzf; // "1": it can be paid online
    QList<IllegalRecordConfirmModel> list;
    QList<Cashier> cashiers;

    bool needsCode() const { return sffsdx == u"1"; }
    bool isPaidOnline() const { return sfktzf == u"1"; }
};
BOOST_DESCRIBE_STRUCT(IllegalRecordConfirmDataModel, (), (sffsdx, sfktzf, list, cashiers))

/// A penalty decision of the simplified procedure.
struct IllegalJDSData
{
    QString jdsbh;  // its number
    QString cljgmc; // the punishing authority
    QString dsr, dabh, sfzmhm, zjcx, lxfs;
    QString hphm, cllxStr, fzjgStr;
    QString wfms, wfdz, fkje, wfjfs;
    QString clsj;
};
BOOST_DESCRIBE_STRUCT(IllegalJDSData, (),
                      (jdsbh, cljgmc, dsr, dabh, sfzmhm, zjcx, lxfs, hphm, cllxStr, fzjgStr, wfms, wfdz, fkje, wfjfs,
                       clsj))

/// A place where violations are handled, or fines paid.
using BankOutletsData = ServiceMapData;
