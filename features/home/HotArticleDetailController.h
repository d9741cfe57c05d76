#pragma once

#include "ui/WebPageController.h"

/// The page of one piece of news.
class HotArticleDetailController : public WebPageController
{
public:
    explicit HotArticleDetailController(const QString &address) : WebPageController("推荐详情", QUrl(address)) {}
};
