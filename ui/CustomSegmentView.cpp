#include "ui/CustomSegmentView.h"

#include "platform/Animation.h"
#include "platform/ScrollView.h"
#include "ui/Colors.h"

#include <QPainter>

namespace {
constexpr qreal markHeight = 2, fadeWidth = 24;
}

/// Tells that there are more titles beyond an edge.
class CustomSegmentView::Fade : public View
{
public:
    Fade(const QRectF &frame, bool left) : View(frame), left_(left)
    {
        setTouchable(false);
        setNeedsDisplay();
    }

protected:
    void draw(QPainter &painter) override
    {
        QLinearGradient white(left_ ? 0 : width(), 0, left_ ? width() : 0, 0);
        white.setColorAt(0, Qt::white);
        white.setColorAt(1, QColor(255, 255, 255, 0));
        painter.fillRect(bounds(), white);
    }

private:
    bool left_;
};

CustomSegmentView::CustomSegmentView(const QRectF &frame, const QStringList &titles, int chosen)
    : CustomSegmentView(frame, titles, chosen, {.color = midBlackColor(), .chosenColor = qiroBlueColor()})
{
}

CustomSegmentView::CustomSegmentView(const QRectF &frame, const QStringList &titles, int chosen,
                                     const SegmentLook &look)
    : View(frame), look_(look)
{
    setBackgroundColor(Qt::white);
    add<View>(QRectF(0, height() - 1, width(), 1))->setBackgroundColor(lineColor());
    scroll_ = add<ScrollView>(bounds());
    scroll_->setShowsIndicators(false);
    scroll_->onScroll([this] { fadeEdges(); });
    addTitles(titles);
    if (look_.dividers)
        addDividers();
    fades_[0] = add<Fade>(QRectF(0, 0, fadeWidth, height() - 1), true);
    fades_[1] = add<Fade>(QRectF(width() - fadeWidth, 0, fadeWidth, height() - 1), false);
    fadeEdges();
    mark_ = scroll_->add<View>();
    mark_->setBackgroundColor(qiroBlueColor());
    setChosen(chosen);
}

void CustomSegmentView::addTitles(const QStringList &titles)
{
    constexpr qreal padding = 12;
    const QFont widest = systemFont(look_.fontSize, look_.boldChosen);
    qreal left = 0;
    for (const QString &title : titles) {
        const qreal wide = look_.equalWidths ? width() / qreal(titles.size())
                                             : std::ceil(textSize(title, widest).width()) + 2 * padding;
        const auto button = scroll_->add<Button>(QRectF(left, 0, wide, height()), title,
                                                 [this, index = int(buttons_.size())] { tap(index); });
        button->setTitleColor(look_.color);
        button->setTitleColor(look_.chosenColor, ControlState::Selected);
        button->setInsets({4, 0, 4, 0});
        buttons_.push_back(button);
        left += wide;
    }
    scroll_->setContentSize({left, height()});
}

void CustomSegmentView::addDividers()
{
    constexpr qreal inset = 12;
    for (std::size_t i = 1; i < buttons_.size(); ++i)
        scroll_->add<View>(QRectF(buttons_[i]->left(), inset, 1, height() - 2 * inset))
            ->setBackgroundColor(lineColor());
}

void CustomSegmentView::fadeEdges()
{
    const qreal before = scroll_->contentOffset().x();
    const qreal after = scroll_->contentSize().width() - before - width();
    if (fades_[0])
        fades_[0]->setHidden(before < 1);
    if (fades_[1])
        fades_[1]->setHidden(after < 1);
}

void CustomSegmentView::setChosen(int index)
{
    if (index < 0 || index >= int(buttons_.size()))
        return;
    const bool slides = std::exchange(chosen_, index) >= 0;
    for (int i = 0; const auto &button : buttons_) {
        button->setSelected(i == index);
        button->setFont(systemFont(look_.fontSize, look_.boldChosen && i == index));
        ++i;
    }
    const QRectF title = buttons_[std::size_t(index)]->frame();
    animate(slides ? 0.25 : 0, [&] {
        mark_->setFrame({title.left(), title.bottom() - markHeight, title.width(), markHeight});
    });
    scroll_->scrollToVisible(title.adjusted(-fadeWidth, 0, fadeWidth, 0), slides);
}

void CustomSegmentView::tap(int index)
{
    setChosen(index);
    if (const auto action = select_)
        action(index);
}
