#include "ui/WebPageController.h"

#include "platform/WebView.h"

WebPageController::WebPageController(const QString &title, const QUrl &address, const QString &html)
    : address_(address), html_(html)
{
    setTitle(title);
}

void WebPageController::viewDidLoad()
{
    const auto page = add<WebView>(view()->bounds());
    page->setScalesToFit(true);
    page->onStart([this] { makeToastActivity(); });
    page->onFinish([this] { hideToastActivity(); });
    page->onFail([this](const QString &) {
        hideToastActivity();
        makeToast("加载失败");
    });
    page->onNavigate([this](const QUrl &address) { return allows(address); });
    if (html_.isEmpty())
        page->load(address_);
    else
        page->loadHtml(html_);
}
