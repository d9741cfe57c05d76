#include "features/exam_info/ExamPlanManager.h"

#include "ui/Text.h"

namespace {

// clang-format off
struct YygetKsgbListService : Service<"/yy/getKsgbList", ExamPlanPage> {};
struct YdKsgbListService : Service<"/ydyy/getKsgbList", ExamPlanPage> {};
struct YygetKmKcListService : Service<"/yy/getKmKcList", YygetKmKcListResultData> {};
struct YdKmKcListService : Service<"/ydyy/getKmKcList", YygetKmKcListResultData> {};
// clang-format on

struct YygetKmKcListParam
{
    QString fzjg;
};
BOOST_DESCRIBE_STRUCT(YygetKmKcListParam, (), (fzjg))

template<class Local, class OutOfTown>
void ask(bool isYd, const auto &param, const Ticket &ticket, Answer<typename Local::Data> result)
{
    if (isYd)
        request<OutOfTown>(param, ticket, std::move(result));
    else
        request<Local>(param, ticket, std::move(result));
}

} // namespace

Ticket examTicket(const QString &fzjg, const QString &host)
{
    return {.businessTypeFzjg = validOr(fzjg, {}), .encType = Ticket::deviceKeys, .host = host};
}

void ExamPlanManager::getKsjhList(const YygetKsgbListParam &plans, const QString &host, bool isYd, int page,
                                  Answer<ExamPlanPage> result)
{
    Ticket ticket = examTicket(plans.fzjg, host);
    ticket.page = QString::number(page);
    ticket.size = "15";
    ask<YygetKsgbListService, YdKsgbListService>(isYd, plans, ticket, std::move(result));
}

void ExamPlanManager::getKmAndKcList(const ProcityResultDataProvCity &place, bool isYd,
                                     Answer<YygetKmKcListResultData> result)
{
    ask<YygetKmKcListService, YdKmKcListService>(isYd, YygetKmKcListParam{place.fzjg}, examTicket(place.fzjg, place.ym),
                                                 std::move(result));
}
