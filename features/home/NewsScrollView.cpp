#include "features/home/NewsScrollView.h"

#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/PageControl.h"
#include "ui/Colors.h"
#include "ui/Text.h"

namespace {

constexpr double secondsAPage = 5;
constexpr qreal bandHeight = 20, dotsWidth = 60;

/// All news stand in a row this many times; paging starts in the middle.
constexpr int rounds = 100;
constexpr int mostNews = 50; // which take four minutes to pass by

class NewsScrollCell : public GridCell
{
public:
    explicit NewsScrollCell(const QSizeF &size) : picture_(add<ImageView>(QRectF({}, size)))
    {
        picture_->setContentMode(ContentMode::AspectFill);
        picture_->setClipsToBounds(true);
    }

    void setBannerData(const CMS_BannerListResult &item)
    {
        picture_->setUrl(item.xwtp, Image::named("default_news"), KeepPicture::OnDisk);
    }

private:
    std::shared_ptr<ImageView> picture_;
};

} // namespace

/// A line of text on the dark foot of the pictures, which pass behind it.
class NewsScrollView::Band : public View
{
public:
    explicit Band(const QRectF &frame) : View(frame)
    {
        setBackgroundColor(QColor(0, 0, 0, 0x33));
        setTouchable(false);
        // White letters over a bright picture need a shadow.
        shadow_->setTextColor(QColor(0, 0, 0, 0x99));
        text_->setTextColor(Qt::white);
        for (const auto &label : {shadow_, text_})
            label->setFont(systemFont(13));
    }

    void show(const QString &text, qreal room)
    {
        shadow_->setFrame({10, 1, room, height()});
        text_->setFrame({10, 0, room, height()});
        for (const auto &label : {shadow_, text_})
            label->setText(text);
    }

private:
    const std::shared_ptr<Label> shadow_ = add<Label>(), text_ = add<Label>();
};

NewsScrollView::NewsScrollView(const QRectF &frame) : View(frame)
{
    setClipsToBounds(true);
    add<ImageView>(bounds(), Image::named("default_news"));

    newsCollectionView_ = add<GridView>(bounds(), Qt::Horizontal);
    newsCollectionView_->setItemSize(bounds().size());
    newsCollectionView_->setSpacing(0, 0);
    newsCollectionView_->setPaging(true);
    newsCollectionView_->setShowsIndicators(false);
    newsCollectionView_->onDragBegan([this] { timer_.stop(); });
    newsCollectionView_->onDragEnded([this](bool) { addTimer(); });
    newsCollectionView_->onScroll([this] { showCurrentPage(); });
    newsCollectionView_->setSource(this);

    band_ = add<Band>(QRectF(0, height() - bandHeight, width(), bandHeight));
    pageControl_ = add<PageControl>(QRectF(width() - dotsWidth - 15, height() - bandHeight, dotsWidth, bandHeight));
    pageControl_->setColors(Qt::white, qiroBlueColor());
    showCurrentPage();
}

void NewsScrollView::setNews(const NewsList &news)
{
    news_ = news.first(qMin(news.size(), mostNews));
    pageControl_->setPages(int(news_.size()));
    newsCollectionView_->reloadData();
    newsCollectionView_->layoutIfNeeded();
    newsCollectionView_->setScrollEnabled(news_.size() > 1);
    standAt(rounds / 2 * int(news_.size()), false);
    showCurrentPage();
    addTimer();
}

void NewsScrollView::addTimer()
{
    timer_ = news_.size() > 1 ? Timer::every(secondsAPage, [this] { nextPage(); }) : Timer();
}

void NewsScrollView::nextPage()
{
    const int page = rounds / 2 * int(news_.size()) + pageControl_->current();
    standAt(page, false);
    standAt(page + 1, true);
}

void NewsScrollView::standAt(int page, bool animated)
{
    newsCollectionView_->setContentOffset({page * width(), 0}, animated);
}

void NewsScrollView::showCurrentPage()
{
    if (news_.isEmpty())
        return band_->show("畅途58858车驾生活好帮手", width() - 20);
    const int count = int(news_.size());
    const int page = (qRound(newsCollectionView_->contentOffset().x() / width()) + count) % count;
    pageControl_->setCurrent(page);
    band_->show(filterValidStr(news_[page].xwbt), width() - 20 - (count > 1 ? dotsWidth : 0));
}

int NewsScrollView::numberOfItemSections()
{
    return rounds;
}

int NewsScrollView::numberOfItems(int)
{
    return int(news_.size());
}

std::shared_ptr<GridCell> NewsScrollView::cellForItem(const IndexPath &path)
{
    const auto cell = newsCollectionView_->dequeue<NewsScrollCell>("NewsScrollCell", bounds().size());
    cell->setBannerData(news_[path.row]);
    return cell;
}

void NewsScrollView::didSelectItem(const IndexPath &path)
{
    if (select_)
        select_(news_[path.row]);
}
