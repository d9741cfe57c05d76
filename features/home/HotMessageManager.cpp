#include "features/home/HotMessageManager.h"

#include "ui/Text.h"

namespace {

// clang-format off
struct TopTJGetListService : Service<"/sysquery/topHotnews", NewsList, Host::HotMessage> {};
struct TJGetListService : Service<"/sysquery/hotnews", NewsList, Host::HotMessage> {};
// clang-format on
using CMS_LatestListService = TJGetListService;

/// By the time somebody opens a link, the news of another province may be on show elsewhere.
template<class NewsService>
void ask(Answer<NewsList> result)
{
    const QString host = SecurityAuth::shared().host(Host::HotMessage);
    request<NewsService>(Ticket{.encType = Ticket::deviceKeys}, [=, result = std::move(result)](Reply<NewsList> reply) {
        for (CMS_BannerListResult &item : reply.data)
            item.xwlj = articleAddress(item.xwlj, host);
        result(reply);
    });
}

} // namespace

void HotMessageManager::getTopHotMessageList(Answer<NewsList> result)
{
    ask<TopTJGetListService>(std::move(result));
}

void HotMessageManager::getHotMessageList(Answer<NewsList> result)
{
    ask<TJGetListService>(std::move(result));
}

QString articleAddress(const QString &link, const QString &host)
{
    if (!isValid(link))
        return {};
    for (const auto scheme : {"http://", "https://"})
        if (link.startsWith(QLatin1StringView(scheme), Qt::CaseInsensitive))
            return link;
    QString site = host;
    for (const auto services : {"/app/", "/apptest/"})
        if (site.endsWith(QLatin1StringView(services)))
            site.chop(qsizetype(strlen(services)) - 1);
    return site + (link.startsWith('/') ? link.sliced(1) : link);
}
