#include "platform/TouchDispatcher.h"

#include "platform/Gestures.h"

#include <QCoreApplication>
#include <QQuickItem>
#include <QTimer>

namespace {
constexpr qreal slop = 8;            // a finger that rests still trembles by this much
constexpr qint64 velocitySpan = 100; // milliseconds that count for the speed at release
} // namespace

void TouchDispatcher::press(View *hit, const QPointF &position)
{
    if (active_)
        cancel();
    ++number_;
    chain_.clear();
    samples_.clear();
    clock_.start();
    start_ = position;
    sample(position);
    active_ = true;
    moved_ = caught_ = false;
    panning_.reset();
    target_ = hit ? hit->weak_from_this() : std::weak_ptr<View>();
    for (View *view = hit; view; view = view->superview_) {
        chain_.push_back(view->weak_from_this());
        caught_ |= view->catchTouch();
    }
    if (!hit || caught_)
        return;
    armLongPress();
    hit->touchBegan(touch(position));
}

void TouchDispatcher::armLongPress()
{
    for (const auto &link : chain_) {
        const auto view = link.lock();
        if (!view->gestures_ || !view->gestures_->longPress)
            continue;
        QTimer::singleShot(int(view->gestures_->longPressSeconds * 1000), QCoreApplication::instance(),
                           [this, number = number_] { firePress(number); });
        return;
    }
}

void TouchDispatcher::firePress(int number)
{
    if (!active_ || moved_ || number != number_)
        return;
    for (const auto &link : chain_) {
        const auto view = link.lock();
        if (!view || !view->gestures_ || !view->gestures_->longPress)
            continue;
        takeFromTarget();
        caught_ = true;
        return std::function(view->gestures_->longPress)();
    }
}

void TouchDispatcher::move(const QPointF &position)
{
    if (!active_)
        return;
    sample(position);
    if (!moved_ && QLineF(start_, position).length() > slop) {
        moved_ = true;
        offerPan(position);
    }
    if (!panning_.expired())
        return reportPan(GestureState::Changed, position);
    if (const auto target = target_.lock(); target && !caught_)
        target->touchMoved(touch(position));
}

void TouchDispatcher::offerPan(const QPointF &position)
{
    for (const auto &link : chain_) {
        const auto view = link.lock();
        if (!view)
            continue;
        const auto *gestures = view->gestures_.get();
        if (gestures && gestures->pan && (!gestures->panBegins || gestures->panBegins(position - start_))) {
            takeFromTarget();
            panning_ = view;
            return reportPan(GestureState::Began, start_);
        }
        if (view->keepsTouches_)
            return;
    }
}

void TouchDispatcher::reportPan(GestureState state, const QPointF &position)
{
    const auto view = panning_.lock();
    if (!view || !view->gestures_->pan)
        return;
    const auto action = view->gestures_->pan;
    action({state, touch(position).locationIn(*view), position - start_, velocity()});
}

void TouchDispatcher::takeFromTarget()
{
    const auto target = target_.lock();
    target_.reset();
    if (!target || caught_)
        return;
    if (target->hostsNativeItem())
        for (QQuickItem *inner : target->item()->childItems())
            inner->ungrabMouse();
    target->touchCancelled();
}

void TouchDispatcher::release(const QPointF &position)
{
    if (!active_)
        return;
    sample(position);
    active_ = false;
    if (!panning_.expired())
        return reportPan(GestureState::Ended, position);
    const auto target = target_.lock();
    if (!target || caught_)
        return;
    if (moved_)
        return target->touchEnded(touch(position));
    tap(target, position);
}

void TouchDispatcher::tap(const std::shared_ptr<View> &target, const QPointF &position)
{
    for (const auto &link : chain_) {
        const auto view = link.lock();
        if (!view || view->isControl())
            break;
        if (!view->tap_)
            continue;
        target->touchCancelled();
        return view->performTap();
    }
    target->touchEnded(touch(position));
}

void TouchDispatcher::cancel()
{
    if (!std::exchange(active_, false))
        return;
    if (!panning_.expired())
        return reportPan(GestureState::Cancelled, start_);
    takeFromTarget();
}

void TouchDispatcher::cancelIn(const View &view)
{
    const auto target = target_.lock();
    if (!active_ || !target || !target->isInside(view))
        return;
    takeFromTarget();
    chain_.clear();
}

bool TouchDispatcher::belongsToNativeItem() const
{
    const auto target = target_.lock();
    return target && !caught_ && target->hostsNativeItem();
}

bool TouchDispatcher::isForFingers() const
{
    const auto target = target_.lock();
    return target && target->wantsFingers();
}

void TouchDispatcher::sample(const QPointF &position)
{
    samples_.emplace_back(clock_.elapsed(), position);
    while (samples_.size() > 2 && samples_.front().first < clock_.elapsed() - velocitySpan)
        samples_.pop_front();
}

QPointF TouchDispatcher::velocity() const
{
    const qint64 span = clock_.elapsed() - samples_.front().first;
    // A finger that rested before it left throws nothing.
    if (span <= 0 || span > 2 * velocitySpan)
        return {};
    return (samples_.back().second - samples_.front().second) * 1000 / double(span);
}
