#include "features/home/HotMessageViewController.h"

#include "features/home/HotArticleDetailController.h"
#include "features/regions/RegionManager.h"
#include "features/regions/regions.h"
#include "platform/NavigationController.h"
#include "platform/Screen.h"
#include "ui/Text.h"
#include "ui/Toast.h"

namespace {

qreal designWidth()
{
    return Screen::main().points().width() / 320;
}

class HotArticleCell : public TableCell
{
public:
    HotArticleCell()
    {
        setSelectionStyle(SelectionStyle::None);
        const qreal width = Screen::main().points().width();
        title_ = contentView()->add<Label>(QRectF(20, 10, width - 50, 30));
        title_->setFont(systemFont(15));
        contentView()->add<ImageView>(QRectF(width - 30, 17, 16, 16), Image::named("more_grey"));
        picture_ = contentView()->add<ImageView>(QRectF(15, 40, designWidth() * 290, designWidth() * 113));
        picture_->setContentMode(ContentMode::AspectFill);
        picture_->setCornerRadius(5);
        picture_->setClipsToBounds(true);
        readAll_ = contentView()->add<Label>(QRectF(20, 0, 100, 30), "查看全部");
        readAll_->setFont(systemFont(13));
        date_ = contentView()->add<Label>(QRectF(120, 0, width - 140, 30));
        date_->setFont(systemFont(13));
        date_->setTextColor(Qt::gray);
        date_->setAlignment(Qt::AlignRight);
    }

    void setArticle(const CMS_BannerListResult &article)
    {
        const bool hasPicture = isValid(article.xwtp);
        title_->setText(article.xwbt);
        date_->setText(article.cjsj);
        picture_->setHidden(!hasPicture);
        if (hasPicture)
            picture_->setUrl(article.xwtp, Image::named("news_banner"), KeepPicture::OnDisk);
        for (const auto &label : {readAll_, date_})
            label->setTop(hasPicture ? picture_->bottom() + 5 : 45);
    }

    static qreal heightForArticle(const CMS_BannerListResult &article)
    {
        return isValid(article.xwtp) ? designWidth() * 113 + 80 : 80;
    }

private:
    std::shared_ptr<Label> title_, readAll_, date_;
    std::shared_ptr<ImageView> picture_;
};

} // namespace

void HotMessageViewController::viewDidLoad()
{
    cityButton_ = barButton(Image::named("city_down"), [this] { cityButtonPressed(); });
    cityButton_->setFont(systemFont(16));
    cityButton_->setImagePlace(ImagePlace::Right);

    articleView_ = add<TableView>(view()->bounds(), TableStyle::Grouped);
    articleView_->setSeparatorInset(0);
    articleView_->setSource(this);
    articleView_->onRefresh([this] { refreshData(); });
    setNavButtonTitle("默认");
    articleView_->startRefresh();
}

void HotMessageViewController::setNavButtonTitle(const QString &city)
{
    // The news of one city never stand under the name of another.
    if (cityButton_->title() != city)
        showNews({});
    cityButton_->setTitle(city);
    cityButton_->sizeToFit();
    navigationItem().left = {cityButton_};
    updateNavigationItem();
}

void HotMessageViewController::showNews(const NewsList &news)
{
    articleArray_ = news;
    hideBlankView(*articleView_);
    articleView_->reloadData();
}

void HotMessageViewController::refreshData()
{
    askOwnRegion(Host::HotMessage);
    setNavButtonTitle(filterCity(ownRegion().csmc));
    loadNewData();
}

void HotMessageViewController::loadNewData()
{
    // The home page may ask another server meanwhile.
    const auto askAgain = [this, host = SecurityAuth::shared().host(Host::HotMessage)] {
        SecurityAuth::shared().setHost(Host::HotMessage, host);
        showNews({});
        loadNewData();
    };
    const bool isWaiting = articleArray_.isEmpty(); // somebody who reads goes on reading
    if (isWaiting)
        makeToastActivity();
    auto arrived = whileNewest(place_, [=, this](const Reply<NewsList> &reply) {
        articleView_->endRefresh();
        if (!reply.ok()) {
            makeToast(reply.message);
            if (articleArray_.isEmpty())
                showFailedLoad(*articleView_, whileOpen(askAgain));
            return;
        }
        showNews(reply.data);
        if (reply.data.isEmpty())
            showBlankViewWithMessage(*articleView_, "您好，暂无热门推荐。");
    });
    HotMessageManager::shared().getHotMessageList(whileOpen([=, this](const Reply<NewsList> &reply) mutable {
        if (isWaiting)
            hideToastActivity();
        arrived(reply);
    }));
}

void HotMessageViewController::cityButtonPressed()
{
    const auto chosen = [this](const ProcityResultDataProvCity &region) {
        SecurityAuth::shared().setHost(Host::HotMessage, region.ym);
        setNavButtonTitle(region.csmc);
        loadNewData();
    };
    const auto located = [this](const QString &, const QString &city) { showCity(QString(city).remove("市")); };
    const auto chooser = makeProvinceViewController({.chosen = whileOpen(chosen), .located = whileOpen(located)});
    navigationController()->push(chooser);
}

/// A city without a server of its own reads the national news.
void HotMessageViewController::showCity(const QString &city)
{
    if (city.isEmpty())
        return;
    setNavButtonTitle(city);
    RegionManager::shared().getCityByPosition(
        city, whileNewest(place_, [this](const Reply<CityByPositionResultData> &reply) {
            const bool hasServer = reply.ok() && !reply.data.ym.isEmpty() && !reply.data.fzjg.isEmpty();
            SecurityAuth &session = SecurityAuth::shared();
            session.setHost(Host::HotMessage, hasServer ? reply.data.ym : session.nationalUrl());
            loadNewData();
        }));
}

int HotMessageViewController::numberOfSections()
{
    return int(articleArray_.size());
}

std::shared_ptr<TableCell> HotMessageViewController::cellForRow(const IndexPath &path)
{
    const auto cell = articleView_->dequeue<HotArticleCell>("articleIdentifier");
    cell->setArticle(articleArray_[path.section]);
    return cell;
}

qreal HotMessageViewController::heightForRow(const IndexPath &path)
{
    return HotArticleCell::heightForArticle(articleArray_[path.section]);
}

void HotMessageViewController::didSelectRow(const IndexPath &path)
{
    if (const QString address = articleArray_[path.section].xwlj; !address.isEmpty())
        navigationController()->push(make<HotArticleDetailController>(address));
}
