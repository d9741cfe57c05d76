#include "features/exam_info/exam_info.h"

#include "features/exam_info/ExamInfoViewController.h"
#include "features/exam_info/PlanListController.h"

namespace {

struct KcInfoServer : Service<"/yy/getKcddMap", QList<ServiceMapData>>
{
};

struct KcInfoParam
{
    QString kskm, ksdd, ksqy, yyfs;
};
BOOST_DESCRIBE_STRUCT(KcInfoParam, (), (kskm, ksdd, ksqy, yyfs))

} // namespace

void openExamInfo(BaseViewController &from)
{
    from.open(make<ExamInfoViewController>());
}

void openExamPlans(BaseViewController &from, bool outOfTown)
{
    from.open(make<PlanListController>(outOfTown));
}

void findExamSites(const BookedExam &exam, Answer<QList<ServiceMapData>> answer)
{
    constexpr int knownByItsSite = 2; // a booking of this kind
    // The server has the sites of both exams in theory under the first one's number.
    KcInfoParam param{.kskm = exam.kskm == u"4" ? "1" : exam.kskm, .ksdd = exam.ksdd};
    if (exam.bs != knownByItsSite) {
        param.ksqy = exam.ksqy;
        param.yyfs = exam.yyfs;
    }
    request<KcInfoServer>(param, examTicket(exam.yyfzjg, {}), std::move(answer));
}
