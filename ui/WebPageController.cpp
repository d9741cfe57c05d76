#include "ui/WebPageController.h"

#include "platform/WebView.h"

WebPageController::WebPageController(const QString &title, const QUrl &address, const QString &html)
    : address_(address), html_(html)
{
    setTitle(title);
}

void WebPageController::viewDidLoad()
{
    page_ = add<WebView>(view()->bounds());
    page_->setScalesToFit(true);
    page_->onStart([this] { makeToastActivity(); });
    page_->onFinish([this] {
        hasLoaded_ = true;
        hideToastActivity();
    });
    page_->onFail([this](const QString &) {
        hideToastActivity();
        makeToast("加载失败");
        if (!hasLoaded_) // else the page before it stays
            showFailedLoad(*page_, whileOpen([this] { load(); }));
    });
    page_->onNavigate([this](const QUrl &address) { return allows(address); });
    load();
}

void WebPageController::load()
{
    hideBlankView(*page_);
    if (html_.isEmpty())
        page_->load(address_);
    else
        page_->loadHtml(html_);
}
