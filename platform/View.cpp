#include "platform/View.h"

#include "platform/Animation.h"
#include "platform/Gestures.h"
#include "platform/ViewItem.h"
#include "platform/Window.h"

#include <QQuickWindow>

namespace {

qreal between(qreal from, qreal to, double progress)
{
    return from + (to - from) * progress;
}

QRectF between(const QRectF &from, const QRectF &to, double progress)
{
    return {between(from.x(), to.x(), progress), between(from.y(), to.y(), progress),
            between(from.width(), to.width(), progress), between(from.height(), to.height(), progress)};
}

QColor between(const QColor &from, const QColor &to, double progress)
{
    // A colour fades in from itself made clear, not from black.
    const QColor start = from.alpha() ? from : QColor(to.red(), to.green(), to.blue(), 0);
    return QColor::fromRgbF(
        float(between(start.redF(), to.redF(), progress)), float(between(start.greenF(), to.greenF(), progress)),
        float(between(start.blueF(), to.blueF(), progress)), float(between(start.alphaF(), to.alphaF(), progress)));
}

} // namespace

QPointF Touch::locationIn(const View &view) const
{
    return view.item()->mapFromScene(now_);
}

QPointF Touch::startIn(const View &view) const
{
    return view.item()->mapFromScene(start_);
}

View::View(const QRectF &frame) : item_(std::make_unique<ViewItem>(*this))
{
    setFrame(frame);
}

View::~View()
{
    for (const auto &view : subviews_) {
        view->superview_ = nullptr;
        view->item_->setParentItem(nullptr);
    }
}

template<class Value>
void View::change(Property property, Value &model, const Value &to, const Value &from,
                  void (View::*present)(const Value &))
{
    model = to;
    const int mine = ++changes_[property];
    auto step = [self = weak_from_this(), property, mine, from, to, present](double progress) {
        const auto view = self.lock();
        if (!view || view->changes_[property] != mine)
            return false;
        (view.get()->*present)(between(from, to, progress));
        return true;
    };
    if (weak_from_this().expired() || !detail::joinAnimation(std::move(step)))
        (this->*present)(to);
}

void View::setFrame(const QRectF &frame)
{
    if (frame == frame_)
        return;
    const bool resized = frame.size() != frame_.size();
    change(Frame, frame_, frame, {item_->position(), item_->size()}, &View::presentFrame);
    if (resized)
        setNeedsLayout();
}

void View::setCenter(const QPointF &center)
{
    QRectF frame = frame_;
    frame.moveCenter(center);
    setFrame(frame);
}

QPointF View::onWholePixels(const QPointF &point) const
{
    // They keep texts and lines sharp wherever a scaled layout or a gliding list puts them.
    const qreal pixels = item_->window() ? item_->window()->effectiveDevicePixelRatio() : 1;
    return {std::round(point.x() * pixels) / pixels, std::round(point.y() * pixels) / pixels};
}

void View::presentFrame(const QRectF &frame)
{
    const QPointF position = onWholePixels(frame.topLeft());
    const QPointF end = onWholePixels(frame.bottomRight());
    const QSizeF size(qMax(0.0, end.x() - position.x()), qMax(0.0, end.y() - position.y()));
    item_->setPosition(position);
    if (size == item_->size())
        return;
    item_->setSize(size);
    if (draws_ || cornerRadius_ > 0 || borderWidth_ > 0)
        item_->redraw();
    else
        item_->update();
}

void View::setAlpha(qreal alpha)
{
    change(Alpha, alpha_, qBound(0.0, alpha, 1.0), item_->opacity(), &View::presentAlpha);
}

void View::presentAlpha(const qreal &alpha)
{
    item_->setOpacity(alpha);
}

void View::setRotation(qreal degrees)
{
    change(Rotation, rotation_, degrees, item_->rotation(), &View::presentRotation);
}

void View::presentRotation(const qreal &degrees)
{
    item_->setRotation(degrees);
}

void View::setScale(qreal scale)
{
    change(Scale, scale_, scale, item_->scale(), &View::presentScale);
}

void View::presentScale(const qreal &scale)
{
    item_->setScale(scale);
}

void View::setBackgroundColor(const QColor &color)
{
    const QColor shown = color.isValid() ? color : Qt::transparent;
    if (shown != background_)
        change(Background, background_, shown, QColor(shownBackground_), &View::presentBackground);
}

void View::presentBackground(const QColor &color)
{
    shownBackground_ = color;
    item_->redraw();
}

void View::setHidden(bool hidden)
{
    hidden_ = hidden;
    item_->setVisible(!hidden);
}

void View::setCornerRadius(qreal radius)
{
    cornerRadius_ = radius;
    item_->redraw();
}

void View::setBorder(qreal width, const QColor &color)
{
    borderWidth_ = width;
    borderColor_ = color;
    item_->redraw();
}

void View::setClipsToBounds(bool clips)
{
    clips_ = clips;
    item_->setClip(clips);
    if (cornerRadius_ > 0)
        item_->redraw();
}

void View::addSubview(std::shared_ptr<View> view)
{
    insertSubview(std::move(view), subviews_.size());
}

void View::insertSubview(std::shared_ptr<View> view, std::size_t index)
{
    if (view->superview_ == this)
        std::erase(subviews_, view);
    else
        view->removeFromSuperview();
    View &added = *view;
    index = std::min(index, subviews_.size());
    const bool onTop = index == subviews_.size();
    subviews_.insert(subviews_.begin() + std::ptrdiff_t(index), std::move(view));
    added.superview_ = this;
    added.item_->setParentItem(subviewParent());
    if (onTop && index > 0 && added.item_->z() <= 0)
        added.item_->stackAfter(subviews_[index - 1]->item_.get());
    else
        restack();
    added.tellMovedToWindow();
}

void View::restack()
{
    for (std::size_t i = 1; i < subviews_.size(); ++i)
        subviews_[i]->item_->stackAfter(subviews_[i - 1]->item_.get());
}

void View::removeFromSuperview()
{
    if (!superview_)
        return;
    endEditing();
    const auto self = shared_from_this();
    std::erase(std::exchange(superview_, nullptr)->subviews_, self);
    item_->setParentItem(nullptr);
    tellMovedToWindow();
}

void View::removeAllSubviews()
{
    while (!subviews_.empty())
        subviews_.back()->removeFromSuperview();
}

void View::bringSubviewToFront(const View &view)
{
    const auto found = std::ranges::find(subviews_, &view, &std::shared_ptr<View>::get);
    if (found == subviews_.end())
        return;
    std::rotate(found, found + 1, subviews_.end());
    restack();
}

void View::sendSubviewToBack(const View &view)
{
    const auto found = std::ranges::find(subviews_, &view, &std::shared_ptr<View>::get);
    if (found == subviews_.end())
        return;
    std::rotate(subviews_.begin(), found, found + 1);
    restack();
}

bool View::isInside(const View &ancestor) const
{
    const View *view = this;
    while (view && view != &ancestor)
        view = view->superview_;
    return view;
}

Window *View::window() const
{
    const View *top = this;
    while (top->superview_)
        top = top->superview_;
    return dynamic_cast<Window *>(const_cast<View *>(top));
}

bool View::isInSight() const
{
    return !hidden_ && (superview_ ? superview_->isInSight() : window() != nullptr);
}

View *View::viewWithTag(int tag)
{
    if (tag_ == tag)
        return this;
    for (const auto &view : subviews_)
        if (View *found = view->viewWithTag(tag))
            return found;
    return nullptr;
}

void View::tellMovedToWindow()
{
    movedToWindow();
    // A view may remove or add others as it arrives.
    for (const auto &view : std::vector(subviews_))
        view->tellMovedToWindow();
}

void View::onLongPress(double seconds, std::function<void()> action)
{
    if (!gestures_)
        gestures_ = std::make_unique<Gestures>();
    gestures_->longPressSeconds = seconds;
    gestures_->longPress = std::move(action);
}

void View::onPan(std::function<void(const Pan &)> action, std::function<bool(const QPointF &)> begins)
{
    if (!gestures_)
        gestures_ = std::make_unique<Gestures>();
    gestures_->pan = std::move(action);
    gestures_->panBegins = std::move(begins);
}

void View::performTap()
{
    // The action may replace or drop itself.
    if (const auto action = tap_)
        action();
}

View *View::hitTest(const QPointF &point)
{
    if (hidden_ || !touchable_ || alpha_ < 0.01 || !containsPoint(point))
        return nullptr;
    for (auto view = subviews_.rbegin(); view != subviews_.rend(); ++view)
        if (View *hit = (*view)->hitTest((*view)->item_->mapFromItem(item_.get(), point)))
            return hit;
    return this;
}

QPointF View::convertTo(const View &other, const QPointF &point) const
{
    return item_->mapToItem(other.item_.get(), point);
}

QRectF View::convertTo(const View &other, const QRectF &rect) const
{
    return item_->mapRectToItem(other.item_.get(), rect);
}

void View::touchBegan(const Touch &touch)
{
    if (superview_)
        superview_->touchBegan(touch);
}

void View::touchMoved(const Touch &touch)
{
    if (superview_)
        superview_->touchMoved(touch);
}

void View::touchEnded(const Touch &touch)
{
    if (superview_)
        superview_->touchEnded(touch);
}

void View::touchCancelled()
{
    if (superview_)
        superview_->touchCancelled();
}

void View::endEditing()
{
    // Not the active one: the keyboard also closes while another app is in front.
    QQuickItem *editing = item_->window() ? item_->window()->contentItem()->scopedFocusItem() : nullptr;
    if (editing && (editing == item_.get() || item_->isAncestorOf(editing)))
        editing->setFocus(false);
}

void View::setNeedsDisplay()
{
    draws_ = true;
    item_->redraw();
}

void View::setNeedsLayout()
{
    needsLayout_ = true;
    item_->polish();
}

void View::layoutIfNeeded()
{
    if (std::exchange(needsLayout_, false))
        layoutSubviews();
}

QSizeF View::sizeThatFits(const QSizeF &) const
{
    return frame_.size();
}

void View::sizeToFit()
{
    setFrame({frame_.topLeft(), sizeThatFits({width() > 0 ? width() : 1e6, 1e6})});
}

QQuickItem *View::item() const
{
    return item_.get();
}

QQuickItem *View::subviewParent() const
{
    return item_->subviewParent();
}

void View::draw(QPainter &) {}

void View::setSubviewOffset(const QPointF &offset)
{
    item_->setSubviewOffset(onWholePixels(offset));
}

bool View::scrollBy(const QPointF &)
{
    return false;
}
