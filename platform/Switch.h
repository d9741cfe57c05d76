#pragma once

#include "platform/Control.h"

/// On or off. Its size is fixed; only the frame's origin counts.
class Switch : public Control
{
public:
    explicit Switch(const QPointF &origin = {}, bool on = false);

    bool isOn() const { return on_; }
    void setOn(bool on, bool animated = false);
    /// Only a person's change is reported.
    void onChange(std::function<void(bool on)> action) { change_ = std::move(action); }

    QSizeF sizeThatFits(const QSizeF &) const override;

protected:
    void stateChanged() override;

private:
    void showPosition();

    std::shared_ptr<View> knob_;
    bool on_;
    std::function<void(bool)> change_;
};
