#include "platform/ListCell.h"

#include "platform/Animation.h"
#include "platform/ListView.h"

ListView *ListCell::list() const
{
    for (View *view = superview(); view; view = view->superview())
        if (auto *found = dynamic_cast<ListView *>(view))
            return found;
    return nullptr;
}

void ListCell::touchBegan(const Touch &)
{
    pressed_ = list() && list()->isSelectable();
    // A finger that is about to scroll lights nothing up.
    if (pressed_)
        highlighting_ = Timer::once(0.08, [this] { setHighlighted(true); });
}

void ListCell::touchMoved(const Touch &touch)
{
    if (pressed_ && !bounds().contains(touch.locationIn(*this)))
        touchCancelled();
}

void ListCell::touchEnded(const Touch &)
{
    if (!pressed_)
        return;
    setHighlighted(true);
    const auto self = shared_from_this();
    if (ListView *in = list())
        in->tapped(*this);
    touchCancelled();
}

void ListCell::touchCancelled()
{
    pressed_ = false;
    highlighting_.stop();
    setHighlighted(false);
}

void ListCell::setHighlighted(bool highlighted)
{
    if (highlighted && selection_ == SelectionStyle::None)
        return;
    if (!highlight_) {
        if (!highlighted)
            return;
        highlight_ = make<View>(bounds());
        highlight_->setBackgroundColor(QColor(0, 0, 0, 38));
        highlight_->setTouchable(false);
        highlight_->setAlpha(0);
    }
    if (highlighted) {
        highlight_->setFrame(bounds());
        insertSubview(highlight_, 0);
        highlight_->setAlpha(1);
    } else if (highlight_->alpha() > 0) {
        animate(0.35, [this] { highlight_->setAlpha(0); });
    }
}
