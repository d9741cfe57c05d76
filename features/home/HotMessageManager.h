#pragma once

#include "core/BaseManager.h"

/// One piece of news.
struct CMS_BannerListResult
{
    QString bh;
    QString cjsj; // when it was published
    QString xwbt; // its title
    QString xwlj; // the address of its page; empty when it has none
    QString xwtp; // the address of its picture
    bool isRead = false;
};
BOOST_DESCRIBE_STRUCT(CMS_BannerListResult, (), (bh, cjsj, xwbt, xwlj, xwtp, isRead))
using NewsList = QList<CMS_BannerListResult>;

/// News of the province whose server is Host::HotMessage at the time of asking.
class HotMessageManager : public BaseManager<HotMessageManager>
{
public:
    void getTopHotMessageList(Answer<NewsList> result); // for the carousel
    void getHotMessageList(Answer<NewsList> result);
};

/// Where a piece of news from this server leads: a link without an address of its own is a path on that server.
QString articleAddress(const QString &link, const QString &host);
