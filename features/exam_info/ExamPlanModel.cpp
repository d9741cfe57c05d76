#include "features/exam_info/ExamPlanModel.h"

#include "ui/Dates.h"

DateRange ExamPlanModel::aMonthFromToday()
{
    const QDate today = QDate::currentDate();
    return {.first = today, .last = dateafterMonth(today, 1)};
}

void ExamPlanModel::setSubjects(const YygetKmKcListResultData &subjects)
{
    kmKcListResult = subjects.kskms;
    const auto first = std::ranges::find(kmKcListResult, subjects.mrkm, &YygetKmKcListResultkskms::kskmbh);
    kmIndex = first == kmKcListResult.end() ? 0 : int(first - kmKcListResult.begin());
    kcIndex = allSites;
}

bool ExamPlanModel::dependsOnClass() const
{
    const QString code = subject().kskmbh;
    return code != u"1" && code != u"4";
}

YygetKsgbListParam ExamPlanModel::query() const
{
    return {.fzjg = place.fzjg,
            .kskmbh = subject().kskmbh,
            .ksdddh = site().kcdddh,
            .kscx = dependsOnClass() ? kscx : QString(),
            .kssj = dateToDefaultStr(dates.first),
            .jssj = dateToDefaultStr(dates.last),
            .zt = bookable ? "0" : "2"};
}
