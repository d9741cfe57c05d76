#pragma once

#include "platform/View.h"

#include <QMarginsF>

class Refresh;

/// Shows a part of something larger. Subviews lie in the coordinates of the content, whose size the caller sets.
class ScrollView : public View
{
public:
    explicit ScrollView(const QRectF &frame = {});
    ~ScrollView() override;

    const QSizeF &contentSize() const { return contentSize_; }
    void setContentSize(const QSizeF &size);
    /// The point of the content that stands at the top left corner.
    const QPointF &contentOffset() const { return offset_; }
    void setContentOffset(const QPointF &offset, bool animated = false);
    /// Scrolls as little as needed to bring an area of the content into view.
    void scrollToVisible(const QRectF &area, bool animated = true);
    /// The part of the content that shows now.
    QRectF visibleArea() const { return {offset_, bounds().size()}; }

    /// Off, only code scrolls.
    void setScrollEnabled(bool enabled) { enabled_ = enabled; }
    /// Whether it can be pulled beyond its edges.
    void setBounces(bool bounces) { bounces_ = bounces; }
    /// Lets content that fits be pulled up and down too, as lists do.
    void setAlwaysBounces(bool always) { alwaysBounces_ = always; }
    /// Comes to rest only at multiples of its own size.
    void setPaging(bool paging) { paging_ = paging; }
    void setShowsIndicators(bool shows);
    /// Dragging closes the keyboard, except where the content is about what is being typed.
    void setKeepsKeyboard(bool keeps) { keepsKeyboard_ = keeps; }

    /// After every change of the offset, whoever made it.
    void onScroll(std::function<void()> action) { scrolled_ = std::move(action); }
    void onDragBegan(std::function<void()> action) { dragBegan_ = std::move(action); }
    /// The finger left; true when the movement goes on without it.
    void onDragEnded(std::function<void(bool)> action) { dragEnded_ = std::move(action); }
    /// A movement that a person made is over.
    void onRest(std::function<void()> action) { rested_ = std::move(action); }
    bool isDragging() const { return dragging_; }

    /// Pulling the content down from its top runs the action and keeps a spinner there until endRefresh().
    void onRefresh(std::function<void()> action);
    /// The same without a finger: shows the spinner and runs the action once this event is over.
    void startRefresh();
    bool isRefreshing() const;
    /// Puts a footer below the content that runs the action when a person scrolls to it; an empty action removes it.
    void onLoadMore(std::function<void()> action);
    /// For a list that has ended, but may begin again.
    void setLoadMoreHidden(bool hidden);
    /// The answer is there: ends the refresh and the loading of more, whichever runs.
    void endRefresh();

    bool scrollBy(const QPointF &points) override;

protected:
    void layoutSubviews() override;
    bool catchTouch() override;
    /// For lists: the offset has changed.
    virtual void didScroll() {}
    /// The insets with the room that refreshing takes.
    QMarginsF allInsets() const;
    /// The nearest offset at which the content can rest.
    QPointF inRange(const QPointF &offset) const;
    /// Slides back to where the content can rest, if nothing else moves it.
    void settle();

private:
    friend class Refresh;
    struct Indicators;

    QRectF range() const;
    bool isInRange(const QPointF &offset) const;
    bool scrolls(Qt::Orientation axis) const;
    bool takesDrag(const QPointF &moved) const;
    bool standsAtEdge(Qt::Orientation axis, qreal moved) const;
    bool isInsideScrolling(Qt::Orientation axis) const;

    void pan(const Pan &pan);
    void beginDrag();
    /// The finger drags on from what it holds now, wherever code has moved the content.
    void takeHold();
    void drag(const QPointF &translation);
    void endDrag(const QPointF &velocity);
    void glide(const QPointF &velocity);
    QPointF pageAfter(const QPointF &velocity) const;
    void rest();
    void stop();
    void moveTo(const QPointF &offset);
    void setOffset(const QPointF &offset);
    void run(double seconds, std::function<QPointF(double)> at, std::function<void()> done);
    void slideTo(const QPointF &offset, std::function<void()> done);
    Refresh &refresh();

    QSizeF contentSize_;
    QPointF offset_, dragStart_, dragged_, pageStart_;
    bool enabled_ = true, bounces_ = true, alwaysBounces_ = false, paging_ = false, keepsKeyboard_ = false;
    /// Gliding is moving by itself after a person's push.
    bool dragging_ = false, moving_ = false, gliding_ = false;
    /// A running movement gives way to a later one.
    int movement_ = 0;
    std::function<void()> scrolled_, dragBegan_, rested_;
    std::function<void(bool)> dragEnded_;
    std::unique_ptr<Indicators> indicators_;
    std::unique_ptr<Refresh> refresh_;
};
