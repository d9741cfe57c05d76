#pragma once

#include "core/BaseManager.h"
#include "features/regions/regions.h"

struct YygetKsgbListParam
{
    QString fzjg;       // the city's issuing office
    QString kskmbh;     // the subject
    QString ksdddh;     // the site; none for all of them
    QString kscx;       // the licence class
    QString kssj, jssj; // the first and the last day
    QString zt;         // "0" lists what can be booked now
};
BOOST_DESCRIBE_STRUCT(YygetKsgbListParam, (), (fzjg, kskmbh, ksdddh, kscx, kssj, jssj, zt))

/// One of a day's exams: how many may come, and how many want to.
struct YygetKsgbListResultccs
{
    QString ccmc, ksrs, yyrs;
};
BOOST_DESCRIBE_STRUCT(YygetKsgbListResultccs, (), (ccmc, ksrs, yyrs))

/// What is planned for one day at one site.
struct YygetKsgbListResultData
{
    QString ksdd, ksrq, ksrs, yyrs;
    QList<YygetKsgbListResultccs> ccs;
};
BOOST_DESCRIBE_STRUCT(YygetKsgbListResultData, (), (ksdd, ksrq, ksrs, yyrs, ccs))
using ExamPlanPage = ListPage<YygetKsgbListResultData>;

struct YygetKmKcListResultkcs
{
    QString kcdddh, kcmc;
};
BOOST_DESCRIBE_STRUCT(YygetKmKcListResultkcs, (), (kcdddh, kcmc))

/// A subject, and the sites where it is examined.
struct YygetKmKcListResultkskms
{
    QString kskmbh, kskmmc;
    QList<YygetKmKcListResultkcs> kcs;
};
BOOST_DESCRIBE_STRUCT(YygetKmKcListResultkskms, (), (kskmbh, kskmmc, kcs))

struct YygetKmKcListResultData
{
    QList<YygetKmKcListResultkskms> kskms;
    QString mrkm; // the subject to begin with
};
BOOST_DESCRIBE_STRUCT(YygetKmKcListResultData, (), (kskms, mrkm))

/// Published exam plans: those of a city's own learners, or those open to learners of other cities (isYd).
class ExamPlanManager : public BaseManager<ExamPlanManager>
{
public:
    void getKsjhList(const YygetKsgbListParam &plans, const QString &host, bool isYd, int page,
                     Answer<ExamPlanPage> result);
    void getKmAndKcList(const ProcityResultDataProvCity &place, bool isYd, Answer<YygetKmKcListResultData> result);
};

/// What the requests of this feature have in common: guests may ask too, and the office shows whom it is about.
Ticket examTicket(const QString &fzjg, const QString &host);
