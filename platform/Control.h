#pragma once

#include "platform/View.h"

enum class ControlState { Normal, Highlighted, Selected, Disabled };

/// A view that a person operates. onTap() runs when a finger that came down on it lifts over it.
class Control : public View
{
public:
    using View::View;

    bool isEnabled() const { return enabled_; }
    void setEnabled(bool enabled);
    bool isSelected() const { return selected_; }
    void setSelected(bool selected);
    bool isHighlighted() const { return highlighted_; }

    void touchBegan(const Touch &touch) override;
    void touchMoved(const Touch &touch) override;
    void touchEnded(const Touch &touch) override;
    void touchCancelled() override;

protected:
    /// The state whose look the control has now.
    ControlState state() const;
    virtual void stateChanged() { setNeedsDisplay(); }
    bool isControl() const override { return true; }

private:
    void setHighlighted(bool highlighted);
    bool isNear(const Touch &touch) const;

    bool enabled_ = true, selected_ = false, highlighted_ = false;
};
