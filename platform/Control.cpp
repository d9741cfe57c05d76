#include "platform/Control.h"

void Control::setEnabled(bool enabled)
{
    if (std::exchange(enabled_, enabled) != enabled)
        stateChanged();
}

void Control::setSelected(bool selected)
{
    if (std::exchange(selected_, selected) != selected)
        stateChanged();
}

void Control::setHighlighted(bool highlighted)
{
    if (std::exchange(highlighted_, highlighted) != highlighted)
        stateChanged();
}

ControlState Control::state() const
{
    if (!enabled_)
        return ControlState::Disabled;
    if (highlighted_)
        return ControlState::Highlighted;
    return selected_ ? ControlState::Selected : ControlState::Normal;
}

bool Control::isNear(const Touch &touch) const
{
    // Thumbs slip: a finger may lift a little outside.
    constexpr qreal slack = 30;
    return bounds().adjusted(-slack, -slack, slack, slack).contains(touch.locationIn(*this));
}

void Control::touchBegan(const Touch &)
{
    setHighlighted(enabled_);
}

void Control::touchMoved(const Touch &touch)
{
    if (enabled_)
        setHighlighted(isNear(touch));
}

void Control::touchEnded(const Touch &touch)
{
    const bool tapped = enabled_ && highlighted_ && isNear(touch);
    setHighlighted(false);
    if (tapped)
        performTap();
}

void Control::touchCancelled()
{
    setHighlighted(false);
}
