#include "ui/XHImageViewer.h"

#include "platform/Animation.h"
#include "platform/Button.h"
#include "platform/PageControl.h"
#include "platform/RemoteImage.h"
#include "platform/Screen.h"
#include "platform/Spinner.h"
#include "platform/Timer.h"
#include "ui/PagesView.h"
#include "ui/Panel.h"
#include "ui/Toast.h"

namespace {

constexpr double moveSeconds = 0.25, doubleTapSeconds = 0.25;
constexpr qreal nearer = 2.5;
const QColor shade(0, 0, 0, 110); // behind what lies on a picture

/// One picture. It moves and grows without being drawn anew at each step.
class Page : public ScrollView
{
public:
    Page(const QRectF &frame, const FullScreenPicture &picture, std::function<void()> close,
         std::function<void(qreal)> pulled)
        : ScrollView(frame), source_(picture.source), close_(std::move(close)), pulled_(std::move(pulled)),
          ground_(add<View>(bounds())), picture_(ground_->add<ImageView>())
    {
        setShowsIndicators(false);
        setContentSize(bounds().size());
        ground_->onPan([this](const Pan &pan) { pull(pan); },
                       [this](const QPointF &moved) { return !isNear() && qAbs(moved.y()) > qAbs(moved.x()); });
        if (picture.source)
            show(picture.source->image());
    }

    void load(const QString &url)
    {
        if (url.isEmpty())
            return;
        const auto spinner = add<Spinner>();
        spinner->setCenter(bounds().center());
        fetchImage(url, height() * nearer, [this, spinner, weak = weak_from_this()](const Image &image) {
            const auto alive = weak.lock();
            if (!alive)
                return;
            spinner->removeFromSuperview();
            if (image.isNull())
                makeToast(*this, "图片加载失败");
            else
                show(image);
        });
    }

    void growOutOfSource()
    {
        moveToSource();
        animate(moveSeconds, [this] { moveHome(); });
    }

    void returnToSource(std::function<void()> done)
    {
        animate(
            moveSeconds, [this] { moveToSource(); }, std::move(done));
    }

    void touchEnded(const Touch &touch) override
    {
        constexpr qreal tremble = 10;
        const QPointF point = touch.inWindow();
        if ((touch.locationIn(*this) - touch.startIn(*this)).manhattanLength() > tremble)
            return;
        if (!tap_.isActive()) {
            tap_ = Timer::once(doubleTapSeconds, close_);
            return;
        }
        tap_.stop();
        isNear() ? stepBack() : comeNearer(point);
    }

private:
    bool isNear() const { return contentSize() != bounds().size(); }
    QRectF home() const { return placedIn(bounds(), picture_->image().size(), ContentMode::AspectFit); }

    void show(const Image &image)
    {
        picture_->setImage(image);
        picture_->setFrame(home());
    }

    void moveHome()
    {
        picture_->setScale(1);
        picture_->setCenter(home().center());
    }

    void moveToSource()
    {
        const auto source = source_.lock();
        if (!source || !source->window() || picture_->bounds().isEmpty())
            return;
        const QRectF place = source->convertTo(*ground_, source->bounds());
        picture_->setScale(qMax(place.width() / picture_->width(), place.height() / picture_->height()));
        picture_->setCenter(place.center());
    }

    /// The point under the finger stays there.
    void comeNearer(const QPointF &finger)
    {
        const QRectF from = home();
        QRectF to({}, from.size() * nearer);
        const QSizeF content = to.size().expandedTo(bounds().size());
        to.moveCenter(QRectF({}, content).center());
        const QPointF point = to.center() + (finger - from.center()) * nearer;
        const QSizeF most = content - bounds().size();
        zoomTo(to, content,
               {qBound(0.0, point.x() - finger.x(), most.width()), qBound(0.0, point.y() - finger.y(), most.height())});
    }

    void stepBack() { zoomTo(home(), bounds().size(), {}); }

    void zoomTo(const QRectF &frame, const QSizeF &content, const QPointF &offset)
    {
        const QPointF seen = picture_->center() - contentOffset();
        const qreal wide = picture_->width();
        setContentSize(content);
        setContentOffset(offset);
        ground_->setFrame({{}, content});
        picture_->setFrame(frame);
        picture_->setScale(wide / frame.width());
        picture_->setCenter(seen + offset);
        animate(moveSeconds, [&] {
            picture_->setScale(1);
            picture_->setCenter(frame.center());
        });
    }

    void pull(const Pan &pan)
    {
        constexpr qreal far = 100, fast = 600;
        const qreal way = qAbs(pan.translation.y());
        if (pan.state == GestureState::Began || pan.state == GestureState::Changed) {
            picture_->setCenter(home().center() + pan.translation);
            pulled_(way / height());
        } else if (pan.state == GestureState::Ended && (way > far || qAbs(pan.velocity.y()) > fast)) {
            close_();
        } else {
            pulled_(0);
            animate(moveSeconds, [this] { moveHome(); });
        }
    }

    std::weak_ptr<ImageView> source_;
    std::function<void()> close_;
    std::function<void(qreal)> pulled_;
    std::shared_ptr<View> ground_;
    std::shared_ptr<ImageView> picture_;
    Timer tap_;
};

class XHImageViewer : public View
{
public:
    XHImageViewer(const std::vector<FullScreenPicture> &pictures, std::function<void()> deletePressed)
        : View(Screen::main().points()), pictures_(pictures),
          pages_(add<PagesView>(bounds(), [this](int index) { return makePage(pictures_[std::size_t(index)]); }))
    {
        setBackgroundColor(Qt::black);
        pages_->setCount(int(pictures.size()));
        addDots(int(pictures.size()));
        if (deletePressed)
            addDeleteButton(std::move(deletePressed));
    }

    void open(int first)
    {
        pages_->setContentOffset({width() * first, 0});
        showPanel(shared_from_this(), {.entrance = Entrance::Fade, .stays = true, .back = [this] {
                                           close({});
                                           return true;
                                       }});
        page().growOutOfSource();
    }

private:
    std::shared_ptr<Page> makePage(const FullScreenPicture &picture)
    {
        const auto page = make<Page>(
            bounds(), picture, [this] { close({}); },
            [this](qreal share) { setBackgroundColor(QColor::fromRgbF(0, 0, 0, float(1 - share))); });
        page->load(picture.url);
        return page;
    }
    Page &page() const { return static_cast<Page &>(*pages_->page(pages_->current())); }

    void close(std::function<void()> done)
    {
        page().returnToSource(std::move(done));
        closePanel(*this);
    }

    void addDots(int pages)
    {
        constexpr qreal step = 16, high = 20, below = 60; // where a toast leaves room
        const qreal wide = qMin(step * (pages + 1), width() - 2 * step);
        const auto dots = add<PageControl>(QRectF((width() - wide) / 2, height() - below - high, wide, high), pages);
        dots->setColors(QColor(255, 255, 255, 110), Qt::white);
        dots->setBackgroundColor(shade);
        dots->setCornerRadius(high / 2);
        dots->setHidden(pages < 2);
        pages_->onScroll([this, dots = dots.get()] { dots->setCurrent(pages_->current()); });
    }

    void addDeleteButton(std::function<void()> pressed)
    {
        constexpr qreal side = 44;
        const auto button = add<Button>(QRectF(width() - side - 12, Screen::statusBarHeight + 8, side, side));
        button->setImage(Image::named("icon_delete_2"));
        button->setBackgroundColor(shade);
        button->setCornerRadius(side / 2);
        button->onTap([this, pressed = std::move(pressed)] { close(pressed); });
    }

    std::vector<FullScreenPicture> pictures_;
    std::shared_ptr<PagesView> pages_;
};

} // namespace

void showPictures(const std::vector<FullScreenPicture> &pictures, int first, std::function<void()> deletePressed)
{
    if (!pictures.empty())
        make<XHImageViewer>(pictures, std::move(deletePressed))->open(qBound(0, first, int(pictures.size()) - 1));
}
