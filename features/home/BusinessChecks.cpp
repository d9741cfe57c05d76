#include "features/home/BusinessChecks.h"

namespace {

// clang-format off
struct HzInitQmhzService   : Service<"/hz/initQmhz"> {};
struct HzInitYsbzService   : Service<"/hz/initYsbz"> {};
struct HzInitShhzService   : Service<"/hz/initShhz"> {};
struct HzInitClhzService   : Service<"/hz/initClhz"> {};
struct YqInitYqhzService   : Service<"/yq/initYqhz"> {};
struct YqInitYqsyService   : Service<"/yq/initYqsy"> {};
struct YqInitYqstzmService : Service<"/yq/initYqstzm"> {};
struct CheckDrvLXFSService : Service<"/userinfo/checkbefore/drv"> {};
struct BoundLicenseService : Service<"/userinfo/drvdetail"> {};
// clang-format on

template<class InitService>
void check(const QString &gnid, const QString &fzjg, Answer<Nothing> result)
{
    request<InitService>(BaseParam{}, Ticket{.gnid = gnid, .businessType = "2", .businessTypeFzjg = fzjg},
                         std::move(result));
}

/// Whoever may change the contact details needs those that the licence has now.
void checkContactChange(const QString &gnid, const QString & /*fzjg*/, Answer<Nothing> result)
{
    request<CheckDrvLXFSService>(BaseParam{.gnid = gnid}, [result = std::move(result)](const Reply<Nothing> &allowed) {
        if (!allowed.ok())
            return result(allowed);
        request<BoundLicenseService>(BaseParam{}, Ticket{.userType = "1"}, result);
    });
}

struct LicenceCheck
{
    const char *gnid;
    void (*ask)(const QString &gnid, const QString &fzjg, Answer<Nothing> result);
};

const QHash<int, LicenceCheck> licenceChecks = {
    {8, {"2001", check<HzInitQmhzService>}},    {9, {"2003", check<HzInitYsbzService>}},
    {10, {"2013", check<HzInitShhzService>}},   {11, {"2002", check<HzInitClhzService>}},
    {12, {"2004", check<YqInitYqhzService>}},   {13, {"2012", check<YqInitYqsyService>}},
    {14, {"2006", check<YqInitYqstzmService>}}, {18, {"2011", checkContactChange}},
};

struct ATJudgeKMItem
{
    QString wwlsh;
};
BOOST_DESCRIBE_STRUCT(ATJudgeKMItem, (), (wwlsh))

struct ExamCheckCityItemData
{
    QString fzjg;
};
BOOST_DESCRIBE_STRUCT(ExamCheckCityItemData, (), (fzjg))

struct ExamCheckCityListData
{
    QList<ExamCheckCityItemData> ydcityList; // other cities that take bookings
    QList<ATJudgeKMItem> items;              // exams that wait for an evaluation
};
BOOST_DESCRIBE_STRUCT(ExamCheckCityListData, (), (ydcityList, items))

struct ExamCheckResultData
{
    QString direction, fzjg;
};
BOOST_DESCRIBE_STRUCT(ExamCheckResultData, (), (direction, fzjg))

struct KSYYGetCityListService : Service<"/ydyy/getyycity", ExamCheckCityListData>
{
};
struct YyInitYyQueryService : Service<"/yy/initYyQuery", ExamCheckResultData>
{
};

ExamStep stepFor(const QString &direction)
{
    if (direction == u"1")
        return ExamStep::ReadNotice;
    return direction == u"2" || direction == u"4" ? ExamStep::SeeBookings : ExamStep::Nowhere;
}

void findLocalEntry(Answer<ExamEntry> result)
{
    request<YyInitYyQueryService>(BaseParam{}, Ticket{.gnid = "2016"},
                                  [result = std::move(result)](const Reply<ExamCheckResultData> &reply) {
                                      auto entry = BaseServer::replyTo<ExamEntry>(reply);
                                      entry.data = {stepFor(reply.data.direction), reply.data.fzjg};
                                      result(entry);
                                  });
}

} // namespace

void checkLicenceBusiness(int style, const QString &fzjg, Answer<Nothing> result)
{
    const LicenceCheck &business = *licenceChecks.find(style);
    business.ask(business.gnid, fzjg, std::move(result));
}

void findExamEntry(Answer<ExamEntry> result)
{
    request<KSYYGetCityListService>(Ticket{}, [result = std::move(result)](const Reply<ExamCheckCityListData> &reply) {
        auto entry = BaseServer::replyTo<ExamEntry>(reply);
        if (!reply.data.items.isEmpty())
            entry.data.step = ExamStep::EvaluatePastExams;
        else if (!reply.data.ydcityList.isEmpty())
            entry.data.step = ExamStep::ChooseCity;
        else if (reply.ok())
            return findLocalEntry(result);
        result(entry);
    });
}
