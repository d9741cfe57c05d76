#pragma once

#include "core/Json.h"
#include "core/Text.h"

// What the platform answers somebody who books a driving test. Each record names what the app reads of it.

/// An exam that was sat and waits for its evaluation.
struct ATJudgeKMItem
{
    QString kskmStr, ykrq, wwlsh; // the subject, the day, the booking's online serial number
};
BOOST_DESCRIBE_STRUCT(ATJudgeKMItem, (), (kskmStr, ykrq, wwlsh))

struct ExamCheckCityItemData
{
    QString fzjg, fzjgStr; // its issuing office, and its name
};
BOOST_DESCRIBE_STRUCT(ExamCheckCityItemData, (), (fzjg, fzjgStr))

struct ExamCheckCityListData
{
    ExamCheckCityItemData bdfzjg;            // the learner's own city
    QList<ExamCheckCityItemData> ydcityList; // others that take bookings
    QList<ATJudgeKMItem> items;
};
BOOST_DESCRIBE_STRUCT(ExamCheckCityListData, (), (bdfzjg, ydcityList, items))

/// A day and a session that were applied for.
struct ExamApplyResult
{
    QString sqykrq, ksccmc;
};
BOOST_DESCRIBE_STRUCT(ExamApplyResult, (), (sqykrq, ksccmc))

/// One booking.
struct ExamResult
{
    enum Kind { Local = 1, Booked = 2, OutOfTown = 3 }; // both others are still being dealt with

    int bs = 0;             // its kind
    bool cancancle = false; // it may be cancelled
    QString lsh, wwlsh;     // serial numbers: the business's, and the online one
    QString kskm, kskmmc;
    QString ksfs; // "2" by area, else by site
    QString ksdd, ksddmc, ksqy, ksqymc;
    QString fzjg, yyfzjg; // its office, and that of the city where it was made
    QString yyfs;         // "0" the system arranges the session, "1" the learner has chosen some
    QString sqsj, yyrq;   // when it was applied for, and the day that was booked
    QString ykrq, ksccmc; // of a booked exam: its day and its session
    QList<ExamApplyResult> netDrvPreasignApplyVos;

    bool isByArea() const { return ksfs == u"2"; }
    bool isArranged() const { return yyfs == u"0"; }
    /// When it is, or may be.
    QList<ExamApplyResult> sessions() const
    {
        return bs == Booked ? QList{ExamApplyResult{ykrq, ksccmc}} : netDrvPreasignApplyVos;
    }
    /// Cancelling is a business of its own, of the office where the booking was made.
    QString cancellation() const { return bs == OutOfTown ? "2022" : "2015"; }
    QString office() const { return bs == OutOfTown ? yyfzjg : fzjg; }
    bool canBeCancelled() const { return cancancle && (bs == Local || bs == OutOfTown); }
};
BOOST_DESCRIBE_STRUCT(ExamResult, (),
                      (bs, cancancle, lsh, wwlsh, kskm, kskmmc, ksfs, ksdd, ksddmc, ksqy, ksqymc, fzjg, yyfzjg, yyfs,
                       sqsj, yyrq, ykrq, ksccmc, netDrvPreasignApplyVos))

/// Whether a learner may book now, and what he has booked.
struct ExamCheckResultData
{
    QString direction; // "1" book, "2" see the bookings, "4" see them and book a further subject
    QString fzjg;      // the office of the city where he books
    QList<ExamResult> yyResult;
};
BOOST_DESCRIBE_STRUCT(ExamCheckResultData, (), (direction, fzjg, yyResult))

/// The learner.
struct ExamConfirmResultData
{
    QString xm, sfzmmc, sfzmhm, sjhm;
    QString zjcx, zjcxmc; // the licence class applied for
    QString ksyy;         // why he sits the exam

    QString licenceClass() const { return zjcx + ' ' + zjcxmc; }
};
BOOST_DESCRIBE_STRUCT(ExamConfirmResultData, (), (xm, sfzmmc, sfzmhm, sjhm, zjcx, zjcxmc, ksyy))

struct ExamSite
{
    QString kcdddh, kcmc; // its code and name
    QString lxdz, lxdh, gps;
};
BOOST_DESCRIBE_STRUCT(ExamSite, (), (kcdddh, kcmc, lxdz, lxdh, gps))

struct ExamArea
{
    QString ksqy, ksqymc; // its code and name
    QList<ExamSite> sites;
};
BOOST_DESCRIBE_STRUCT(ExamArea, (), (ksqy, ksqymc, sites))

struct KSKMData
{
    QString dmz, dmsm1; // a subject's code and name
};
BOOST_DESCRIBE_STRUCT(KSKMData, (), (dmz, dmsm1))

/// A subject, and where it is examined.
struct ExamSitesInfoData
{
    KSKMData sysCodeVo;
    QList<ExamSite> ksddlist;
    QList<ExamArea> ksqylist;
};
BOOST_DESCRIBE_STRUCT(ExamSitesInfoData, (), (sysCodeVo, ksddlist, ksqylist))

struct ExamSitesTime
{
    QString mintime, maxtime; // the first and the last day that can be booked

    QString text() const { return isValid(mintime) && isValid(maxtime) ? mintime + "至" + maxtime : QString(); }
};
BOOST_DESCRIBE_STRUCT(ExamSitesTime, (), (mintime, maxtime))

struct ExamSitesResultData
{
    QList<ExamSitesInfoData> ksddinfos;
    ExamSitesTime time;
    QString sfxzksdd; // "1" one books a site, "2" an area, "3" whichever one likes
};
BOOST_DESCRIBE_STRUCT(ExamSitesResultData, (), (ksddinfos, time, sfxzksdd))

/// One session of a day.
struct ksccData
{
    QString jhxh;         // the number of its plan
    QString kscc, ksccMc; // its code and name
    QString sqrs, kkrs;   // how many want to come, and how many may
    QString kscczt;       // "1" there is room
};
BOOST_DESCRIBE_STRUCT(ksccData, (), (jhxh, kscc, ksccMc, sqrs, kkrs, kscczt))

struct ExamTable
{
    QString ksrq;
    QList<ksccData> grids;
};
BOOST_DESCRIBE_STRUCT(ExamTable, (), (ksrq, grids))

struct ExamCalendarResultData
{
    QString sortingNum; // the learner's rank
    int maxyycc = 0;    // how many sessions one may choose
    QString beforeTime; // that many days before the exam the system books by rank
    QList<ExamTable> ksccTable;
};
BOOST_DESCRIBE_STRUCT(ExamCalendarResultData, (), (sortingNum, maxyycc, beforeTime, ksccTable))
