#pragma once

#include "features/home/HotMessageManager.h"
#include "platform/GridView.h"

class PageControl;

/// News that pass by on their own, without end; while there are none, a picture of the app.
class NewsScrollView : public View, private GridSource
{
public:
    explicit NewsScrollView(const QRectF &frame);

    void setNews(const NewsList &news);
    void onSelect(std::function<void(const CMS_BannerListResult &)> action) { select_ = std::move(action); }

    /// The shape of the pictures.
    static qreal heightFor(qreal width) { return width * 113 / 290; }

private:
    class Band;

    int numberOfItemSections() override;
    int numberOfItems(int section) override;
    std::shared_ptr<GridCell> cellForItem(const IndexPath &path) override;
    void didSelectItem(const IndexPath &path) override;

    void addTimer();
    void nextPage();
    void standAt(int page, bool animated);
    void showCurrentPage();

    NewsList news_;
    std::shared_ptr<GridView> newsCollectionView_;
    std::shared_ptr<PageControl> pageControl_;
    std::shared_ptr<Band> band_;
    Timer timer_;
    std::function<void(const CMS_BannerListResult &)> select_;
};
