#include "features/exam_info/PublicationManager.h"

#include "features/exam_info/ExamPlanManager.h"
#include "ui/Text.h"

namespace {

struct ExamSitesData
{
    QString kcmc, kkcx, xh;
    operator Published() const { return {.name = kcmc, .classes = kkcx, .xh = xh}; }
};
BOOST_DESCRIBE_STRUCT(ExamSitesData, (), (kcmc, kkcx, xh))

struct ExamRoutesData
{
    QString xlmc, zjcx, xh;
    operator Published() const { return {.name = xlmc, .classes = zjcx, .xh = xh}; }
};
BOOST_DESCRIBE_STRUCT(ExamRoutesData, (), (xlmc, zjcx, xh))

struct ExaminerData
{
    QString jh, xm, zkcx, zplj;
    operator Published() const { return {.name = xm, .classes = zkcx, .jh = jh, .zplj = zplj}; }
};
BOOST_DESCRIBE_STRUCT(ExaminerData, (), (jh, xm, zkcx, zplj))

// clang-format off
struct ExamSitesPublishService : Service<"/drvpub/kscdlist", QList<ExamSitesData>> {};
struct ExamRoutePublishService : Service<"/drvpub/zxzklist", QList<ExamRoutesData>> {};
struct ExaminerListService : Service<"/drvpub/ksylist", QList<ExaminerData>> {};
struct ExamSitesPublishDetailService : Service<"/drvpub/kscdxq", ExamPublishHtmlData> {};
struct ExamRoutePublishDetailService : Service<"/drvpub/zxzkxq", ExamPublishHtmlData> {};
// clang-format on

struct ExamSitesParam
{
    QString fzjg, kskm;
};
BOOST_DESCRIBE_STRUCT(ExamSitesParam, (), (fzjg, kskm))

struct DetailParam
{
    QString xh;
};
BOOST_DESCRIBE_STRUCT(DetailParam, (), (xh))

template<class S>
void list(const ProcityResultDataProvCity &place, int page, PublicationManager::List result, const QString &data = {})
{
    Ticket ticket = examTicket(place.fzjg, place.ym);
    ticket.data = data;
    ticket.page = QString::number(page);
    ticket.size = "10";
    const auto published = [](const auto &records) { return QList<Published>(records.begin(), records.end()); };
    request<S>(ticket, converted<typename S::Data>(std::move(result), published));
}

template<class S>
void detail(const ProcityResultDataProvCity &place, const QString &xh, PublicationManager::Page result)
{
    request<S>(DetailParam{validOr(xh, {})}, examTicket(place.fzjg, place.ym), std::move(result));
}

} // namespace

const QStringList &examSubjects()
{
    static const QStringList names = {"科目一", "科目二", "科目三 道路驾驶技能考试", "科目三 安全文明常识考试"};
    return names;
}

void PublicationManager::getExamSitesPublishList(const ExamInfoPublishParam &param, int page, List result)
{
    const ExamSitesParam sites{.fzjg = param.place.fzjg, .kskm = QString::number(param.subject + 1)};
    list<ExamSitesPublishService>(param.place, page, std::move(result), jsonText(sites));
}

void PublicationManager::getExamRoutesPublishList(const ExamInfoPublishParam &param, int page, List result)
{
    list<ExamRoutePublishService>(param.place, page, std::move(result));
}

void PublicationManager::queryForExaminerList(const ExamInfoPublishParam &param, int page, List result)
{
    list<ExaminerListService>(param.place, page, std::move(result));
}

void PublicationManager::getExamSitesPublishDetail(const ProcityResultDataProvCity &place, const QString &xh,
                                                   Page result)
{
    detail<ExamSitesPublishDetailService>(place, xh, std::move(result));
}

void PublicationManager::getExamRoutesPublishDetail(const ProcityResultDataProvCity &place, const QString &xh,
                                                    Page result)
{
    detail<ExamRoutePublishDetailService>(place, xh, std::move(result));
}
