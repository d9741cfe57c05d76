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

/// A line of text on the dark foot of a picture.
class Band : public View
{
public:
    explicit Band(const QSizeF &picture, const QString &text = {})
        : View({0, picture.height() - bandHeight, picture.width(), bandHeight})
    {
        setBackgroundColor(QColor(0, 0, 0, 0x33));
        setTouchable(false);
        // White letters over a bright picture need a shadow.
        for (const auto &[label, drop, color] :
             {std::tuple(&shadow_, 1, QColor(0, 0, 0, 0x99)), {&text_, 0, Qt::white}}) {
            *label = add<Label>(QRectF(10, drop, width() - 20 - dotsWidth, bandHeight));
            (*label)->setFont(systemFont(13));
            (*label)->setTextColor(color);
        }
        setText(text);
    }
    void setText(const QString &text)
    {
        shadow_->setText(text);
        text_->setText(text);
    }

private:
    std::shared_ptr<Label> shadow_, text_;
};

class NewsScrollCell : public GridCell
{
public:
    explicit NewsScrollCell(const QSizeF &size) : picture_(add<ImageView>(QRectF({}, size))), band_(add<Band>(size))
    {
        picture_->setContentMode(ContentMode::AspectFill);
        picture_->setClipsToBounds(true);
    }

    void setBannerData(const CMS_BannerListResult &item)
    {
        picture_->setUrl(item.xwtp, Image::named("default_news"));
        band_->setText(filterValidStr(item.xwbt));
    }

private:
    std::shared_ptr<ImageView> picture_;
    std::shared_ptr<Band> band_;
};

} // namespace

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

    attentionView_ = add<Band>(bounds().size(), "畅途58858车驾生活好帮手");
    pageControl_ = add<PageControl>(QRectF(width() - dotsWidth - 15, height() - bandHeight, dotsWidth, bandHeight));
    pageControl_->setColors(Qt::white, qiroBlueColor());
}

void NewsScrollView::setNews(const NewsList &news)
{
    news_ = news;
    attentionView_->setHidden(!news.isEmpty());
    pageControl_->setPages(int(news.size()));
    newsCollectionView_->reloadData();
    newsCollectionView_->layoutIfNeeded();
    newsCollectionView_->setScrollEnabled(news.size() > 1);
    standAt(rounds / 2 * int(news.size()), false);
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

int NewsScrollView::pageInRow() const
{
    return qRound(newsCollectionView_->contentOffset().x() / width());
}

void NewsScrollView::showCurrentPage()
{
    if (!news_.isEmpty())
        pageControl_->setCurrent(pageInRow() % int(news_.size()));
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
