#pragma once

#include "platform/View.h"

#include <QElapsedTimer>

#include <deque>

/// Decides to whom a finger belongs: to the view under it, to a scrolling view behind that once it
/// moves, to a long press once it rests. Exactly one of them gets it in the end.
class TouchDispatcher
{
public:
    void press(View *hit, const QPointF &position);
    void move(const QPointF &position);
    void release(const QPointF &position);
    void cancel();
    /// Forgets the finger if it is on this view or one in it, unless something already drags.
    void cancelIn(const View &view);
    bool isActive() const { return active_; }
    /// The touch goes to an item inside the view (a text input, a page) as long as nobody drags it away.
    bool belongsToNativeItem() const;
    /// That item tells a finger from a mouse.
    bool isForFingers() const;

private:
    using Chain = std::vector<std::weak_ptr<View>>;

    Touch touch(const QPointF &position) const { return {position, start_}; }
    void armLongPress();
    void firePress(int number);
    void offerPan(const QPointF &position);
    void reportPan(GestureState state, const QPointF &position);
    void takeFromTarget();
    void tap(const std::shared_ptr<View> &target, const QPointF &position);
    void sample(const QPointF &position);
    QPointF velocity() const;

    Chain chain_; // from the touched view outwards
    std::weak_ptr<View> target_, panning_;
    QPointF start_;
    std::deque<std::pair<qint64, QPointF>> samples_;
    QElapsedTimer clock_;
    int number_ = 0;
    bool active_ = false, moved_ = false, caught_ = false;
};
