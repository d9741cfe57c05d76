#pragma once

#include "ui/BaseViewController.h"

/// The page of one piece of news.
class HotArticleDetailController : public BaseViewController
{
public:
    explicit HotArticleDetailController(const QString &address);

protected:
    void viewDidLoad() override;

private:
    QString hotNewsUrl_;
};
