#pragma once

#include "ui/BaseViewController.h"

#include <QUrl>

class WebView;

/// A web page under a title. It says when it loads, and when it can't; the first then offers to be loaded again.
class WebPageController : public BaseViewController
{
public:
    /// Shows the HTML where there is some, else what is at the address.
    explicit WebPageController(const QString &title, const QUrl &address, const QString &html = {});

protected:
    void viewDidLoad() override;
    /// Asked before every navigation, the first included. False refuses it.
    virtual bool allows(const QUrl & /*address*/) { return true; }

private:
    void load();

    const QUrl address_;
    const QString html_;
    std::shared_ptr<WebView> page_;
    bool hasLoaded_ = false;
};
