#include "app/LaunchPictures.h"

#include "core/RememberMe.h"
#include "platform/Animation.h"
#include "platform/Button.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/OpenUrl.h"
#include "platform/PageControl.h"
#include "platform/ScrollView.h"
#include "platform/Timer.h"
#include "platform/Window.h"
#include "ui/Colors.h"
#include "ui/CommonManager.h"
#include "ui/Text.h"

namespace {

constexpr double launchSeconds = 1, fadeSeconds = 0.4;
constexpr int advertSeconds = 3;
const QString guideSeen = "qiro_key_guide_seen", advertKey = "qiro_key_launch_advert", advertFile = "launchAdvert";

} // namespace

class LaunchCover : public Window
{
public:
    LaunchCover() : Window(500), picture_(add<ImageView>(bounds(), Image::named("launch")))
    {
        picture_->setContentMode(ContentMode::AspectFill);
    }

    void onUncovered(std::function<void()> done) { done_ = std::move(done); }

    /// To what was added behind it meanwhile.
    void fadePicture()
    {
        bringSubviewToFront(*picture_);
        animate(
            fadeSeconds, [this] { picture_->setAlpha(0); }, [picture = picture_] { picture->removeFromSuperview(); });
    }

    void uncover()
    {
        if (std::exchange(uncovered_, true))
            return;
        animate(
            fadeSeconds, [this] { setAlpha(0); },
            [self = weak_from_this()] {
                if (const auto cover = std::static_pointer_cast<LaunchCover>(self.lock())) {
                    cover->hide();
                    cover->done_();
                }
            });
    }

private:
    std::shared_ptr<ImageView> picture_;
    std::function<void()> done_;
    bool uncovered_ = false;
};

namespace {

class AdvertView : public View
{
public:
    AdvertView(LaunchCover &cover, const Image &picture, const QString &page) : View(cover.bounds()), cover_(cover)
    {
        const auto image = add<ImageView>(bounds(), picture);
        image->setContentMode(ContentMode::AspectFill);
        onTap([this, page] {
            if (openWebPage(page))
                cover_.uncover();
        });
        skip_ = add<Button>(QRectF(width() - 86, 34, 70, 30), QString(), [this] { cover_.uncover(); });
        skip_->setFont(systemFont(14));
        skip_->setBackgroundColor(QColor(0, 0, 0, 110));
        skip_->setCornerRadius(15);
        showSeconds();
        countdown_ = Timer::every(1, [this] {
            --seconds_;
            showSeconds();
            if (seconds_ == 0)
                cover_.uncover();
        });
    }

private:
    void showSeconds() { skip_->setTitle(QString("跳过 %1").arg(qMax(0, seconds_))); }

    LaunchCover &cover_;
    std::shared_ptr<Button> skip_;
    int seconds_ = advertSeconds;
    Timer countdown_;
};

struct GuidePage
{
    const char *picture, *title, *text;
};
constexpr GuidePage guidePages[] = {
    {"guide_1", "人车证 一手掌握", "机动车、驾驶证的状态随时查看"},
    {"guide_2", "违法罚款 在线处理", "不用排队，几步办完"},
    {"guide_3", "考试检验 提前预约", "选好时间再出门"},
};

void addGuidePage(View &guide, const GuidePage &page, const QRectF &area)
{
    guide.add<ImageView>(area, Image::named(page.picture));
    const qreal top = area.height() * 0.74;
    const auto line = [&](qreal y, const char *text, const QFont &font, const QColor &color) {
        const auto label = guide.add<Label>(QRectF(area.left(), y, area.width(), 30), text);
        label->setFont(font);
        label->setTextColor(color);
        label->setAlignment(Qt::AlignHCenter);
    };
    line(top, page.title, systemFont(24, true), darkBlackColor());
    line(top + 34, page.text, systemFont(15), qiroGrayColor());
}

void showGuide(LaunchCover &cover)
{
    constexpr int pages = std::size(guidePages);
    const auto scroll = cover.add<ScrollView>(cover.bounds());
    scroll->setPaging(true);
    scroll->setBounces(false);
    scroll->setShowsIndicators(false);
    scroll->setBackgroundColor(Qt::white);
    scroll->setContentSize({cover.width() * pages, cover.height()});
    for (int page = 0; page < pages; ++page)
        addGuidePage(*scroll, guidePages[page], cover.bounds().translated(cover.width() * page, 0));

    const auto enter = scroll->add<Button>(QRectF(cover.width() * (pages - 0.5) - 80, cover.height() - 82, 160, 44),
                                           "立即体验", [&cover] {
                                               RememberMe::setBoolRemembermeWithValue(true, guideSeen);
                                               cover.uncover();
                                           });
    enter->setBackgroundColor(qiroBlueColor());
    enter->setCornerRadius(22);
    const auto dots = cover.add<PageControl>(QRectF(0, cover.height() - 32, cover.width(), 20), pages);
    dots->setColors(lineColor(), qiroBlueColor());
    dots->setTouchable(false);
    scroll->onScroll([scroll = scroll.get(), dots = dots.get()] {
        dots->setCurrent(qRound(scroll->contentOffset().x() / scroll->width()));
    });
}

bool showAdvert(LaunchCover &cover)
{
    const auto advert = fromJson<LaunchAdvert>(
        QJsonDocument::fromJson(RememberMe::getObjectFromRememberMeByKey(advertKey).toString().toUtf8()).object());
    const QDate lastDay = QDate::fromString(advert.gqsj, "yyyy-MM-dd");
    const Image picture = Image::fromData(RememberMe::readData(advertFile).value_or(QByteArray()));
    if (picture.isNull() || (lastDay.isValid() && lastDay < QDate::currentDate()))
        return false;
    cover.add<AdvertView>(cover, picture, advert.ljdz);
    return true;
}

void fetchAdvertForNextStart()
{
    CommonManager::shared().launchAdvert([](const Reply<LaunchAdvert> &advert) {
        if (!advert.ok())
            return;
        if (!isValid(advert.data.tpdz))
            return RememberMe::removeDataForKey(advertFile);
        fetch<Picture>(advert.data.tpdz, BaseParam{}, [advert = advert.data](const Reply<Picture> &picture) {
            if (picture.ok() && RememberMe::savaData(picture.data.bytes, advertFile))
                RememberMe::setObjectToRememberMeWithValue(jsonText(advert), advertKey);
        });
    });
}

} // namespace

std::shared_ptr<LaunchCover> coverWithLaunchPicture()
{
    auto cover = make<LaunchCover>();
    cover->makeVisible();
    return cover;
}

void showLaunchPictures(const std::shared_ptr<LaunchCover> &cover, std::function<void()> done)
{
    cover->onUncovered(std::move(done));
    runLater(launchSeconds, [cover] {
        const bool firstLaunch = !RememberMe::getBoolFromRememberMeByKey(guideSeen);
        if (firstLaunch)
            showGuide(*cover);
        else if (!showAdvert(*cover))
            return cover->uncover();
        cover->fadePicture();
    });
    fetchAdvertForNextStart();
}
