#pragma once

#include "platform/Label.h"
#include "platform/ViewController.h"

/// The bar over a stack of screens, with the status bar's strip above it.
class NavigationBar : public View
{
public:
    explicit NavigationBar(const QRectF &frame);
    void show(ViewController &screen, bool hasPrevious, const QColor &tint);

    /// While the screen awaits an answer its own buttons and fields take no touches.
    View *hitTest(const QPointF &point) override;

protected:
    void layoutSubviews() override;

private:
    qreal lineUp(const std::vector<std::shared_ptr<View>> &items, qreal edge, bool fromRight);

    std::weak_ptr<ViewController> screen_;
    std::shared_ptr<Label> title_;
    std::shared_ptr<View> titleView_;
    std::vector<std::shared_ptr<View>> left_, right_;
};
