// What the platform tells of the user's applications. Its texts, dates and amounts are shown as they come.
#pragma once

#include "core/Json.h"
#include "features/progress/progress.h"

/// An application. The list leaves out what only its steps need.
struct GetProcessResultDataPro
{
    QString wwlsh, lsh; // its serial numbers: online, and at the office
    QString ywlb;       // as in FiledApplication
    QString gnid, ywmc; // its business
    QString sqsj;       // when it was made
    QString ywzt, ywztStr;
    QString hphm; // of a vehicle's
    QString fkxx; // why it was sent back
    QString fzjg;

    QString ywbz, dqbz;    // a letter for each step, and the one of the current step
    QString sfyj, sfyjStr; // "1" by post, "0" picked up
    QString kddh;          // the waybill's number
    QString wddm;          // the code of the station to pick it up at
    QString by1;           // the subject of a driving test

    bool isReturned() const { return ywzt == u"F"; }
    bool isDone() const { return ywzt == u"L"; }
};
BOOST_DESCRIBE_STRUCT(GetProcessResultDataPro, (),
                      (wwlsh, lsh, ywlb, gnid, ywmc, sqsj, ywzt, ywztStr, hphm, fkxx, fzjg, ywbz, dqbz, sfyj, sfyjStr,
                       kddh, wddm, by1))

/// One step of it.
struct GetProcessResultDataList
{
    enum State { Done, UnderWay, Pending };

    QString ywbz; // its name
    int zt = -1;  // its state
};
BOOST_DESCRIBE_STRUCT(GetProcessResultDataList, (), (ywbz, zt))

struct BusinessProgressDetailModel
{
    FiledApplication filed; // as it was asked for
    GetProcessResultDataPro pro;
    QList<GetProcessResultDataList> list;
};
BOOST_DESCRIBE_STRUCT(BusinessProgressDetailModel, (), (pro, list))

/// Where the post has seen a document.
struct GetProcessTracesResultTraces
{
    QString acceptTime, remark;
};
BOOST_DESCRIBE_STRUCT(GetProcessTracesResultTraces, (), (acceptTime, remark))

/// The receipt for something that was put off.
struct YqprintResultData
{
    QString xm, sfzmhm, dabh; // the driver, and his licence's file
    QString gnidstr, yqyystr; // what was put off, and why
    QString ywblrq;           // applied for on this day
    QString yqz, yqqz;        // the licence rests from the one day, and the business is due by the other
};
BOOST_DESCRIBE_STRUCT(YqprintResultData, (), (xm, sfzmhm, dabh, gnidstr, yqyystr, ywblrq, yqz, yqqz))

/// An office's word that it has accepted an application.
struct GetAcceptanceCertResultData
{
    QString fzjgStr, slpzlxStr; // the office, and what the certificate is called
    QString lsh, gnidStr, sqr;  // sqr: owner or applicant
    QString tyzd1, tyzd2;       // kind and number of the plate, or the number of a licence
};
BOOST_DESCRIBE_STRUCT(GetAcceptanceCertResultData, (), (fzjgStr, slpzlxStr, lsh, gnidStr, sqr, tyzd1, tyzd2))

struct ProcessGetVoiInfoFlowListt
{
    QString jdsbh, cjjgmc; // the decision's number, and who punished
    int gxzt = 0;          // 1: it can be opened
};
BOOST_DESCRIBE_STRUCT(ProcessGetVoiInfoFlowListt, (), (jdsbh, cjjgmc, gxzt))

struct ProcessGetVoiInfoProcessList
{
    QString clsj, msg;
};
BOOST_DESCRIBE_STRUCT(ProcessGetVoiInfoProcessList, (), (clsj, msg))

/// An order with which violations were handled online.
struct ProcessGetVoiInfoResultData
{
    QString ddh;
    int ddzt = 0;             // 0 cancelled, 1 to be paid, 2 paid, 3 and 6 in process, 4 and 5 completed
    int ywlx = 0;             // 1: its fine is paid at a bank; 2: it pays fines of earlier decisions
    QString fkje, wfjfs, znj; // fine, points, late fee
    QList<ProcessGetVoiInfoFlowListt> details;
    QList<ProcessGetVoiInfoProcessList> processList;

    bool isPaidAtBank() const { return ywlx == 1; }
    bool isForEarlierDecisions() const { return ywlx == 2; }
};
BOOST_DESCRIBE_STRUCT(ProcessGetVoiInfoResultData, (), (ddh, ddzt, ywlx, fkje, wfjfs, znj, details, processList))
