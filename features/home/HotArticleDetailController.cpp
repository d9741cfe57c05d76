#include "features/home/HotArticleDetailController.h"

#include "platform/WebView.h"

HotArticleDetailController::HotArticleDetailController(const QString &address) : hotNewsUrl_(address)
{
    setTitle("推荐详情");
}

void HotArticleDetailController::viewDidLoad()
{
    const auto page = add<WebView>(view()->bounds());
    page->setScalesToFit(true);
    page->onStart([this] { makeToastActivity(); });
    page->onFinish([this] { hideToastActivity(); });
    page->onFail([this](const QString &) {
        hideToastActivity();
        makeToast("加载失败");
    });
    page->load(QUrl(hotNewsUrl_));
}
