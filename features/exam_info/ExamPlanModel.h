#pragma once

#include "features/exam_info/ExamPlanManager.h"
#include "ui/DateRangeController.h"

/// Which exam plans somebody wants to see. The filter edits a copy.
struct ExamPlanModel
{
    static constexpr int allSites = -1;

    bool isYd = false;
    ProcityResultDataProvCity place = ownRegion();
    QList<YygetKmKcListResultkskms> kmKcListResult = {}; // of that place
    int kmIndex = 0, kcIndex = allSites;
    DateRange dates = aMonthFromToday();
    QString kscx = "C1";
    bool bookable = true; // now

    static DateRange aMonthFromToday();
    void setSubjects(const YygetKmKcListResultData &subjects);

    YygetKmKcListResultkskms subject() const { return kmKcListResult.value(kmIndex); }
    YygetKmKcListResultkcs site() const { return subject().kcs.value(kcIndex); }
    /// The exams in theory are the same for all licence classes.
    bool dependsOnClass() const;

    YygetKsgbListParam query() const;
};
