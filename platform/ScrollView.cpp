#include "platform/ScrollView.h"

#include "platform/Animation.h"
#include "platform/Glide.h"
#include "platform/Refresh.h"
#include "platform/Timer.h"
#include "platform/Window.h"

#include <QQuickItem>

namespace {

constexpr double slideSeconds = 0.3;
constexpr qreal flick = 250; // points a second that turn a page by themselves
constexpr qreal give = 0.55; // how readily the content follows a finger beyond an edge

/// Beyond an edge the content follows the finger less and less, and never by a whole screen.
qreal stretched(qreal pulled, qreal room)
{
    return pulled <= 0 || room <= 0 ? 0 : room * (1 - 1 / (pulled * give / room + 1));
}

/// The way back from there: how far a finger must have pulled to stretch the content by so much.
qreal pulledFor(qreal stretch, qreal room)
{
    return stretch <= 0 || room <= stretch ? 0 : room / give * (1 / (1 - stretch / room) - 1);
}

template<class Curve>
qreal beyond(qreal value, qreal least, qreal most, qreal room, Curve curve)
{
    if (value < least)
        return least - curve(least - value, room);
    return value > most ? most + curve(value - most, room) : value;
}

Qt::Orientation axisOf(const QPointF &moved)
{
    return qAbs(moved.x()) > qAbs(moved.y()) ? Qt::Horizontal : Qt::Vertical;
}

qreal along(Qt::Orientation axis, const QPointF &point)
{
    return axis == Qt::Horizontal ? point.x() : point.y();
}

} // namespace

/// The thin bars that tell, while it moves, how much content there is and where one stands.
struct ScrollView::Indicators
{
    explicit Indicators(ScrollView &scroll) : scroll_(scroll) {}
    ~Indicators()
    {
        for (const auto &bar : {upright_, sideways_})
            if (bar)
                bar->removeFromSuperview();
    }

    void show()
    {
        place(upright_, Qt::Vertical);
        place(sideways_, Qt::Horizontal);
        if (!fading_.isActive())
            watch();
        moved_ = true;
    }

private:
    /// Looks now and then whether the content still moves: cheaper than a timer started anew at each step.
    void watch()
    {
        fading_ = Timer::every(0.5, [this] {
            if (std::exchange(moved_, false) || scroll_.isDragging())
                return;
            fading_.stop();
            animate(0.25, [this] {
                for (const auto &bar : {upright_, sideways_})
                    if (bar)
                        bar->setAlpha(0);
            });
        });
    }

    void place(std::shared_ptr<View> &bar, Qt::Orientation axis)
    {
        const QRectF seen = scroll_.visibleArea();
        const bool down = axis == Qt::Vertical;
        const qreal room = down ? seen.height() : seen.width();
        const qreal content = down ? scroll_.contentSize().height() : scroll_.contentSize().width();
        if (content <= room || room <= 0) {
            if (bar)
                bar->setAlpha(0);
            return;
        }
        if (!bar) {
            bar = scroll_.add<View>();
            bar->setTouchable(false);
            bar->setBackgroundColor(color_);
            bar->setCornerRadius(1.5);
            bar->item()->setZ(1);
        }
        constexpr qreal thick = 3, edge = 2, shortest = 30;
        const qreal length = qMax(shortest, room * room / content) - 2 * edge;
        const qreal share = qBound(0.0, (down ? seen.top() : seen.left()) / (content - room), 1.0);
        const qreal start = edge + share * (room - length - 2 * edge);
        bar->setFrame(down ? QRectF(seen.right() - thick - edge, seen.top() + start, thick, length)
                           : QRectF(seen.left() + start, seen.bottom() - thick - edge, length, thick));
        if (bar->alpha() < 1)
            bar->setAlpha(1);
    }

    ScrollView &scroll_;
    std::shared_ptr<View> upright_, sideways_;
    QColor color_ = QColor(0, 0, 0, 90);
    Timer fading_;
    bool moved_ = false;
};

ScrollView::ScrollView(const QRectF &frame) : View(frame), indicators_(std::make_unique<Indicators>(*this))
{
    setClipsToBounds(true);
    setSubviewOffset({});
    onPan([this](const Pan &movement) { pan(movement); }, [this](const QPointF &moved) { return takesDrag(moved); });
}

ScrollView::~ScrollView() = default;

void ScrollView::setContentSize(const QSizeF &size)
{
    if (size == contentSize_)
        return;
    contentSize_ = size;
    if (refresh_)
        refresh_->layOut();
    setNeedsLayout();
}

QMarginsF ScrollView::allInsets() const
{
    return refresh_ ? refresh_->room() : QMarginsF();
}

QRectF ScrollView::range() const
{
    const QMarginsF insets = allInsets();
    const QPointF least(-insets.left(), -insets.top());
    const QPointF most(qMax(least.x(), contentSize_.width() + insets.right() - width()),
                       qMax(least.y(), contentSize_.height() + insets.bottom() - height()));
    return {least, most};
}

QPointF ScrollView::inRange(const QPointF &offset) const
{
    const QRectF all = range();
    return {qBound(all.left(), offset.x(), all.right()), qBound(all.top(), offset.y(), all.bottom())};
}

bool ScrollView::isInRange(const QPointF &offset) const
{
    return (inRange(offset) - offset).manhattanLength() < 0.01;
}

void ScrollView::moveTo(const QPointF &offset)
{
    setOffset(offset);
    if (dragging_)
        takeHold();
}

void ScrollView::setOffset(const QPointF &offset)
{
    if (offset == offset_)
        return;
    offset_ = offset;
    setSubviewOffset(-offset);
    if (indicators_)
        indicators_->show();
    didScroll();
    if (refresh_)
        refresh_->scrolled();
    if (const auto action = scrolled_)
        action();
}

void ScrollView::setContentOffset(const QPointF &offset, bool animated)
{
    if (animated && window())
        return slideTo(offset, [this] { settle(); });
    stop();
    moveTo(offset);
}

void ScrollView::scrollToVisible(const QRectF &area, bool animated)
{
    const auto nearest = [](qreal now, qreal room, qreal from, qreal to) {
        return from < now || to - from > room ? from : qMax(now, to - room);
    };
    setContentOffset(inRange({nearest(offset_.x(), width(), area.left(), area.right()),
                              nearest(offset_.y(), height(), area.top(), area.bottom())}),
                     animated);
}

void ScrollView::setShowsIndicators(bool shows)
{
    if (shows && !indicators_)
        indicators_ = std::make_unique<Indicators>(*this);
    else if (!shows)
        indicators_.reset();
}

void ScrollView::layoutSubviews()
{
    if (refresh_)
        refresh_->layOut();
    if (!dragging_ && !moving_ && !isInRange(offset_))
        setContentOffset(inRange(offset_));
}

bool ScrollView::scrolls(Qt::Orientation axis) const
{
    const QRectF all = range();
    if (axis == Qt::Horizontal)
        return all.width() > 0.5;
    return all.height() > 0.5 || (bounces_ && (alwaysBounces_ || (refresh_ && refresh_->isWanted())));
}

bool ScrollView::standsAtEdge(Qt::Orientation axis, qreal moved) const
{
    const QRectF all = range();
    const qreal now = along(axis, offset_);
    return moved > 0 ? now <= along(axis, all.topLeft()) + 0.5 : now >= along(axis, all.bottomRight()) - 0.5;
}

bool ScrollView::isInsideScrolling(Qt::Orientation axis) const
{
    for (const View *view = superview(); view; view = view->superview())
        if (const auto *outer = dynamic_cast<const ScrollView *>(view);
            outer && outer->enabled_ && outer->scrolls(axis))
            return true;
    return false;
}

bool ScrollView::takesDrag(const QPointF &moved) const
{
    const Qt::Orientation axis = axisOf(moved);
    if (!enabled_ || !scrolls(axis))
        return false;
    if (!standsAtEdge(axis, along(axis, moved)))
        return true;
    // With nothing more to show that way, the drag is meant for what lies behind: another list, or the way back.
    const bool wayBack = axis == Qt::Horizontal && moved.x() > 0;
    return bounces_ && !wayBack && !isInsideScrolling(axis);
}

void ScrollView::pan(const Pan &pan)
{
    switch (pan.state) {
    case GestureState::Began:
        return beginDrag();
    case GestureState::Changed:
        return drag(pan.translation);
    case GestureState::Ended:
        return endDrag(-pan.velocity);
    case GestureState::Cancelled:
        return endDrag({});
    }
}

void ScrollView::beginDrag()
{
    stop();
    dragging_ = true;
    dragged_ = {};
    takeHold();
    if (Window *shown = window(); shown && !keepsKeyboard_)
        shown->endEditing();
    if (refresh_)
        refresh_->dragBegan();
    if (const auto action = dragBegan_)
        action();
}

void ScrollView::takeHold()
{
    const QRectF all = range();
    dragStart_ = dragged_ + QPointF(beyond(offset_.x(), all.left(), all.right(), width(), pulledFor),
                                    beyond(offset_.y(), all.top(), all.bottom(), height(), pulledFor));
    pageStart_ = offset_;
}

void ScrollView::drag(const QPointF &translation)
{
    if (!dragging_)
        return;
    dragged_ = translation;
    const QRectF all = range();
    const QPointF wanted(scrolls(Qt::Horizontal) ? dragStart_.x() - translation.x() : offset_.x(),
                         scrolls(Qt::Vertical) ? dragStart_.y() - translation.y() : offset_.y());
    if (!bounces_)
        return setOffset(inRange(wanted));
    setOffset({beyond(wanted.x(), all.left(), all.right(), width(), stretched),
               beyond(wanted.y(), all.top(), all.bottom(), height(), stretched)});
}

void ScrollView::endDrag(const QPointF &velocity)
{
    if (!std::exchange(dragging_, false))
        return;
    const QPointF speed(scrolls(Qt::Horizontal) ? velocity.x() : 0, scrolls(Qt::Vertical) ? velocity.y() : 0);
    constexpr qreal resting = 30;
    const bool goesOn = paging_ || !isInRange(offset_) || speed.manhattanLength() > resting;
    const int movement = movement_;
    if (refresh_)
        refresh_->dragEnded();
    if (const auto action = dragEnded_)
        action(goesOn);
    // The action may have begun a movement of its own.
    if (movement != movement_)
        return;
    gliding_ = true;
    if (paging_)
        slideTo(pageAfter(speed), [this] { rest(); });
    else if (goesOn)
        glide(speed);
    else
        rest();
}

QPointF ScrollView::pageAfter(const QPointF &velocity) const
{
    const auto page = [](qreal start, qreal now, qreal speed, qreal size) {
        if (size <= 0)
            return start;
        const qreal first = std::round(start / size);
        const qreal turned = qAbs(speed) > flick ? (speed > 0 ? std::floor(now / size) + 1 : std::ceil(now / size) - 1)
                                                 : std::round(now / size);
        return qBound(first - 1, turned, first + 1) * size;
    };
    return inRange({page(pageStart_.x(), offset_.x(), velocity.x(), width()),
                    page(pageStart_.y(), offset_.y(), velocity.y(), height())});
}

void ScrollView::glide(const QPointF &velocity)
{
    const QRectF all = range();
    const Glide x(offset_.x(), velocity.x(), all.left(), all.right(), bounces_);
    const Glide y(offset_.y(), velocity.y(), all.top(), all.bottom(), bounces_);
    const double seconds = qMax(x.seconds(), y.seconds());
    run(
        seconds, [=](double progress) { return QPointF(x.at(progress * seconds), y.at(progress * seconds)); },
        [this] { rest(); });
}

void ScrollView::slideTo(const QPointF &offset, std::function<void()> done)
{
    run(
        slideSeconds,
        [from = offset_, offset](double progress) {
            const double left = (1 - progress) * (1 - progress) * (1 - progress);
            return offset + (from - offset) * left;
        },
        std::move(done));
}

void ScrollView::run(double seconds, std::function<QPointF(double)> at, std::function<void()> done)
{
    const int mine = ++movement_;
    moving_ = true;
    const auto current = [self = weak_from_this(), mine]() -> std::shared_ptr<ScrollView> {
        const auto scroll = std::static_pointer_cast<ScrollView>(self.lock());
        return scroll && scroll->movement_ == mine ? scroll : nullptr;
    };
    animateValue(
        seconds,
        [current, at = std::move(at)](double progress) {
            const auto scroll = current();
            if (scroll)
                scroll->moveTo(at(progress));
            return bool(scroll);
        },
        [current, done = std::move(done)] {
            if (const auto scroll = current()) {
                scroll->moving_ = false;
                done();
            }
        },
        {.linear = true});
}

void ScrollView::stop()
{
    ++movement_;
    moving_ = gliding_ = false;
}

void ScrollView::rest()
{
    gliding_ = false;
    if (const auto action = rested_)
        action();
    settle();
}

void ScrollView::settle()
{
    // The content may have changed on the way.
    if (!dragging_ && !moving_ && !isInRange(offset_))
        slideTo(inRange(offset_), [] {});
}

bool ScrollView::catchTouch()
{
    if (!gliding_)
        return false;
    // Between two pages or beyond an edge it can't stay: it moves on unless the finger drags it away.
    if (!paging_ && isInRange(offset_)) {
        stop();
        rest();
    }
    return true;
}

bool ScrollView::scrollBy(const QPointF &points)
{
    if (!enabled_ || dragging_)
        return false;
    if (paging_) {
        const Qt::Orientation axis = axisOf(points);
        if (!scrolls(axis) || standsAtEdge(axis, along(axis, points)))
            return false;
        if (gliding_)
            return true;
        gliding_ = true;
        pageStart_ = offset_;
        slideTo(pageAfter(-points * 1000), [this] { rest(); });
        return true;
    }
    const QPointF offset = inRange(offset_ - points);
    if (offset == offset_) // at the end, or all of it shows
        return refresh_ && points.y() < 0 && refresh_->askForMore();
    if (refresh_)
        refresh_->dragBegan();
    setContentOffset(offset);
    return true;
}

Refresh &ScrollView::refresh()
{
    if (!refresh_)
        refresh_ = std::make_unique<Refresh>(*this);
    return *refresh_;
}

void ScrollView::onRefresh(std::function<void()> action)
{
    refresh().onRefresh(std::move(action));
}

void ScrollView::startRefresh()
{
    refresh().start();
}

bool ScrollView::isRefreshing() const
{
    return refresh_ && refresh_->isRefreshing();
}

void ScrollView::onLoadMore(std::function<void()> action)
{
    refresh().onLoadMore(std::move(action));
}

void ScrollView::setLoadMoreHidden(bool hidden)
{
    refresh().setLoadMoreHidden(hidden);
}

void ScrollView::endRefresh()
{
    if (refresh_)
        refresh_->end();
}
