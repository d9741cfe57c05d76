#pragma once

#include "features/home/HomeInfoView.h"
#include "features/home/HomeManager.h"
#include "features/home/NewsScrollView.h"
#include "ui/BaseViewController.h"

#include <any>

/// The first tab: what the user has, the news, and every business that can be started.
class HomepageViewController : public BaseViewController, private GridSource
{
public:
    /// Loads messages, news and the summary.
    void loadData();
    /// Puts up the buttons that the signed-in account has.
    void addBarButtonItems();

protected:
    void viewDidLoad() override;

private:
    int numberOfItemSections() override;
    int numberOfItems(int section) override;
    std::shared_ptr<GridCell> cellForItem(const IndexPath &path) override;
    qreal itemHeaderHeight(int section) override;
    std::shared_ptr<View> itemHeaderView(int section) override;
    void didSelectItem(const IndexPath &path) override;

    void observe(const QString &notification, std::function<void(const std::any &)> handler);
    void headerRefreshing();
    void loadHomeData(bool needUpdate);
    void showSummary(const HomeInfoResultData &summary);
    void reloadMyMessage();
    void loadTopHotListData();

    void selectTile(InfoTile tile);
    void openNews(const CMS_BannerListResult &item);
    void receiveMsgBusiness(const QString &title);

    std::shared_ptr<HomeInfoView> homeInfoView_;
    std::shared_ptr<NewsScrollView> newsScrollView_;
    std::shared_ptr<GridView> businessCollectionView_;
    Newest topNews_;
};
