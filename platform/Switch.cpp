#include "platform/Switch.h"

#include "platform/Animation.h"

namespace {
constexpr QSizeF size(51, 31);
constexpr qreal rim = 2, knobSize = size.height() - 2 * rim;
const QColor onColor(0x4c, 0xd9, 0x64), offColor(0xdd, 0xdd, 0xe0);
} // namespace

Switch::Switch(const QPointF &origin, bool on) : Control({origin, size}), knob_(add<View>()), on_(on)
{
    setCornerRadius(size.height() / 2);
    knob_->setTouchable(false);
    knob_->setBackgroundColor(Qt::white);
    knob_->setCornerRadius(knobSize / 2);
    showPosition();
    onTap([this] {
        setOn(!on_, true);
        if (const auto action = change_)
            action(on_);
    });
}

QSizeF Switch::sizeThatFits(const QSizeF &) const
{
    return size;
}

void Switch::setOn(bool on, bool animated)
{
    on_ = on;
    if (animated)
        animate(0.2, [this] { showPosition(); });
    else
        showPosition();
}

void Switch::showPosition()
{
    setBackgroundColor(on_ ? onColor : offColor);
    knob_->setFrame({on_ ? size.width() - rim - knobSize : rim, rim, knobSize, knobSize});
}

void Switch::stateChanged()
{
    setAlpha(isEnabled() ? 1 : 0.5);
}
