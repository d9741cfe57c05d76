#include "features/exam_booking/ExamManager.h"

#include "ui/Business.h"

namespace {

struct KSYYGetCityListService : Service<"/ydyy/getyycity", ExamCheckCityListData>
{
};
struct YyInitYyQueryService : Service<"/yy/initYyQuery", ExamCheckResultData>
{
    static constexpr bool needsData = true;
};

struct PingzbookParam
{
    QString lsh, kskm;
};
BOOST_DESCRIBE_STRUCT(PingzbookParam, (), (lsh, kskm))

struct PingzbookService : Service<"/process/preaQCode", Picture>
{
};

} // namespace

void ExamManager::getKSYYCityList(Answer<ExamCheckCityListData> result)
{
    request<KSYYGetCityListService>(Ticket{}, std::move(result));
}

void ExamManager::examInitCheck(Answer<ExamCheckResultData> result)
{
    request<YyInitYyQueryService>(BaseParam{}, Ticket{.gnid = businessOf(BusinessStyle::ExamBooking).gnid},
                                  std::move(result));
}

void ExamManager::getPingzbook(const QString &lsh, const QString &kskm, Answer<Picture> result)
{
    request<PingzbookService>(PingzbookParam{lsh, kskm}, std::move(result));
}
