#pragma once

#include "features/home/HotMessageManager.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// The third tab: the news of the user's province, or of one chosen here.
class HotMessageViewController : public BaseViewController, private TableSource
{
protected:
    void viewDidLoad() override;

private:
    int numberOfSections() override;
    int numberOfRows(int) override { return 1; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &path) override;
    qreal headerHeight(int) override { return 15; }
    qreal footerHeight(int) override { return 0; }
    void didSelectRow(const IndexPath &path) override;

    void refreshData();
    void loadNewData();
    void setNavButtonTitle(const QString &city);
    void showNews(const NewsList &news);
    void cityButtonPressed();
    void showCity(const QString &city);

    std::shared_ptr<TableView> articleView_;
    std::shared_ptr<Button> cityButton_;
    NewsList articleArray_;
    Newest place_; // whose news are asked for, its server or the news themselves
};
