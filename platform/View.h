#pragma once

#include "platform/Object.h"

#include <QColor>
#include <QPointF>
#include <QRectF>

#include <functional>
#include <memory>
#include <vector>

class QPainter;
class QQuickItem;
class View;
class ViewItem;
class Window;

/// One finger on the glass. Positions are asked for in the coordinates of a view.
class Touch
{
public:
    Touch(const QPointF &inWindow, const QPointF &startInWindow) : now_(inWindow), start_(startInWindow) {}
    QPointF locationIn(const View &view) const;
    QPointF startIn(const View &view) const;
    QPointF inWindow() const { return now_; }

private:
    QPointF now_, start_;
};

enum class GestureState { Began, Changed, Ended, Cancelled };

/// A drag that belongs to one view. Velocity is in points a second.
struct Pan
{
    GestureState state;
    QPointF location;
    QPointF translation;
    QPointF velocity;
};

/// A rectangle on the screen. Its frame is in points, relative to its superview, which owns it.
/// Made with make<View>(...) or, straight into a superview, with add<View>(...).
class View : public std::enable_shared_from_this<View>
{
public:
    explicit View(const QRectF &frame = {});
    virtual ~View();
    View(const View &) = delete;
    View &operator=(const View &) = delete;

    QRectF frame() const { return frame_; }
    void setFrame(const QRectF &frame);
    /// The view's own area: its size, at (0, 0).
    QRectF bounds() const { return {QPointF(), frame_.size()}; }
    QPointF center() const { return frame_.center(); }
    void setCenter(const QPointF &center);
    qreal left() const { return frame_.left(); }
    qreal top() const { return frame_.top(); }
    qreal right() const { return frame_.left() + frame_.width(); }
    qreal bottom() const { return frame_.top() + frame_.height(); }
    qreal width() const { return frame_.width(); }
    qreal height() const { return frame_.height(); }
    void setLeft(qreal left) { setFrame({{left, top()}, frame_.size()}); }
    void setTop(qreal top) { setFrame({{left(), top}, frame_.size()}); }
    /// Moves the view; its size stays.
    void setBottom(qreal bottom) { setTop(bottom - height()); }
    void setCenterY(qreal y) { setCenter({center().x(), y}); }
    void setWidth(qreal width) { setFrame({frame_.topLeft(), QSizeF(width, height())}); }
    void setHeight(qreal height) { setFrame({frame_.topLeft(), QSizeF(width(), height)}); }

    /// Adds a new view of the given kind on top of the others and returns it.
    template<class T, class... Arguments>
    std::shared_ptr<T> add(Arguments &&...arguments)
    {
        auto view = make<T>(std::forward<Arguments>(arguments)...);
        addSubview(view);
        return view;
    }
    void addSubview(std::shared_ptr<View> view);
    void insertSubview(std::shared_ptr<View> view, std::size_t index);
    void removeFromSuperview();
    void removeAllSubviews();
    void bringSubviewToFront(const View &view);
    void sendSubviewToBack(const View &view);
    const std::vector<std::shared_ptr<View>> &subviews() const { return subviews_; }
    View *superview() const { return superview_; }
    bool isInside(const View &ancestor) const;
    /// The window that shows this view, or null.
    Window *window() const;
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    /// This view or the first one below it with the tag, or null.
    View *viewWithTag(int tag);

    QColor backgroundColor() const { return background_; }
    void setBackgroundColor(const QColor &color);
    qreal alpha() const { return alpha_; }
    void setAlpha(qreal alpha);
    bool isHidden() const { return hidden_; }
    /// In a window, with nothing hidden around it. Other views may still cover it.
    bool isInSight() const;
    void setHidden(bool hidden);
    void setCornerRadius(qreal radius);
    void setBorder(qreal width, const QColor &color);
    /// Cuts subviews off at the view's edges, and the view's own drawing at its round corners.
    void setClipsToBounds(bool clips);
    /// Degrees, clockwise, about the centre.
    qreal rotation() const { return rotation_; }
    void setRotation(qreal degrees);
    qreal scale() const { return scale_; }
    void setScale(qreal scale);

    /// An untouchable view lets touches through to what lies behind it, for its subviews too.
    void setTouchable(bool touchable) { touchable_ = touchable; }
    /// A drag that starts here is never taken over by a scrolling view or by the swipe back.
    void setKeepsTouches(bool keeps) { keepsTouches_ = keeps; }
    void onTap(std::function<void()> action) { tap_ = std::move(action); }
    void onLongPress(double seconds, std::function<void()> action);
    /// `begins` may refuse a drag by its first few points of movement, which then goes to a view behind.
    void onPan(std::function<void(const Pan &)> action, std::function<bool(const QPointF &)> begins = {});

    /// The topmost touchable view at a point of this view's bounds, or null.
    virtual View *hitTest(const QPointF &point);
    virtual bool containsPoint(const QPointF &point) const { return bounds().contains(point); }
    QPointF convertTo(const View &other, const QPointF &point) const;
    QRectF convertTo(const View &other, const QRectF &rect) const;

    /// Raw touches. Unless overridden they go on to the superview.
    virtual void touchBegan(const Touch &touch);
    virtual void touchMoved(const Touch &touch);
    virtual void touchEnded(const Touch &touch);
    virtual void touchCancelled();

    /// Closes the keyboard if a field in this view has it.
    void endEditing();

    /// Asks for draw() to run again. A view that draws calls this in its constructor too.
    void setNeedsDisplay();
    /// Asks for layoutSubviews() to run before the next frame; a change of size does so by itself.
    void setNeedsLayout();
    void layoutIfNeeded();
    virtual QSizeF sizeThatFits(const QSizeF &available) const;
    /// Takes the size that the content needs, keeping the origin.
    void sizeToFit();

    /// Turns the mouse wheel by so many points; false when there is nothing to scroll that way.
    virtual bool scrollBy(const QPointF &points);

    /// What a person can read on this view itself, not on its subviews.
    virtual QString readableText() const { return {}; }

    /// The view as Qt Quick draws it. Only this room knows it.
    QQuickItem *item() const;

protected:
    /// Paints the content, in points; the background is there already.
    virtual void draw(QPainter &painter);
    /// Places the subviews after the size changed.
    virtual void layoutSubviews() {}
    virtual void movedToWindow() {}
    /// Moves all subviews together, as scrolling does.
    void setSubviewOffset(const QPointF &offset);
    /// True for a view whose inner item (a text input, a web page) takes events by itself.
    virtual bool hostsNativeItem() const { return false; }
    /// True where that item scrolls under a finger, but not under a mouse.
    virtual bool wantsFingers() const { return false; }
    /// True for controls: a touch on one is its own and taps no view behind it.
    virtual bool isControl() const { return false; }
    /// A finger comes down on this view or one inside it. True: it only stops a movement and taps nothing.
    virtual bool catchTouch() { return false; }
    void performTap();

private:
    friend class ViewItem;
    friend class TouchDispatcher;
    friend class Window;

    struct Gestures;
    enum Property { Frame, Alpha, Rotation, Scale, Background, PropertyCount };

    /// `from` is what shows now, perhaps in the middle of an earlier movement.
    template<class Value>
    void change(Property property, Value &model, const Value &to, const Value &from,
                void (View::*present)(const Value &));
    QPointF onWholePixels(const QPointF &point) const;
    void presentFrame(const QRectF &frame);
    void presentAlpha(const qreal &alpha);
    void presentRotation(const qreal &degrees);
    void presentScale(const qreal &scale);
    void presentBackground(const QColor &color);
    void restack();
    void tellMovedToWindow();
    QQuickItem *subviewParent() const;

    std::unique_ptr<ViewItem> item_;
    View *superview_ = nullptr;
    std::vector<std::shared_ptr<View>> subviews_;
    QRectF frame_;
    QColor background_ = Qt::transparent, shownBackground_ = Qt::transparent, borderColor_;
    qreal alpha_ = 1, cornerRadius_ = 0, borderWidth_ = 0, rotation_ = 0, scale_ = 1;
    int tag_ = 0;
    /// Counts the changes of each property: a running animation gives way to a later change.
    int changes_[PropertyCount] = {};
    bool hidden_ = false, clips_ = false, touchable_ = true, keepsTouches_ = false;
    bool draws_ = false, needsLayout_ = false;
    std::function<void()> tap_;
    std::unique_ptr<Gestures> gestures_;
};
