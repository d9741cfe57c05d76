#include "platform/NavigationController.h"

#include "platform/Animation.h"
#include "platform/Button.h"
#include "platform/NavigationBar.h"
#include "platform/Screen.h"
#include "platform/TabBarController.h"

namespace {
constexpr double slideSeconds = 0.3;
constexpr qreal coveredShift = 0.3; // the screen below moves by this share of the width
constexpr qreal fullBarHeight = Screen::statusBarHeight + NavigationController::barHeight;
} // namespace

/// Lays the stack out whenever the room for it changes.
class NavigationController::Container : public View
{
public:
    Container(const QRectF &frame, NavigationController &owner) : View(frame), owner_(owner) {}

    /// A second quick tap must not open a second screen from the one that is leaving.
    View *hitTest(const QPointF &point) override
    {
        View *hit = View::hitTest(point);
        return hit && !hit->isInside(*owner_.top().view()) ? this : hit;
    }

protected:
    void layoutSubviews() override { owner_.layOut(); }

private:
    NavigationController &owner_;
};

NavigationController::NavigationController(std::shared_ptr<ViewController> root)
{
    adopt(*root);
    stack_.push_back(std::move(root));
}

NavigationController::~NavigationController()
{
    for (const auto &screen : stack_)
        disown(*screen);
}

void NavigationController::viewDidLoad()
{
    view()->setClipsToBounds(true);
    content_ = add<Container>(view()->bounds(), *this);
    bar_ = add<NavigationBar>(QRectF(0, 0, view()->width(), fullBarHeight));
    bar_->setBackgroundColor(barColor_);
    bar_->setHidden(barHidden_);
    content_->onPan([this](const Pan &pan) { dragBack(pan); },
                    [this](const QPointF &moved) {
                        return stack_.size() > 1 && top().allowsSwipeBack() && moved.x() > qAbs(moved.y());
                    });
    show(nullptr, Direction::None);
}

std::vector<std::shared_ptr<ViewController>> NavigationController::shownChildren() const
{
    return {stack_.back()};
}

QRectF NavigationController::contentFrame() const
{
    const qreal top = barHidden_ ? 0 : fullBarHeight;
    return {0, top, content_->width(), content_->height() - top};
}

void NavigationController::layOut()
{
    bar_->setFrame({0, bar_->top(), content_->width(), fullBarHeight});
    // A screen that comes while the bar shows again is built only after it knows its room.
    const qreal left = top().isViewLoaded() ? top().view()->left() : 0;
    top().setViewFrame({QPointF(left, contentFrame().top()), contentFrame().size()});
}

void NavigationController::push(std::shared_ptr<ViewController> controller, bool animated)
{
    if (std::ranges::find(stack_, controller) != stack_.end())
        return;
    const auto previous = stack_.back();
    adopt(*controller);
    stack_.push_back(std::move(controller));
    if (isViewLoaded())
        show(previous, animated ? Direction::Forward : Direction::None);
}

void NavigationController::pop(bool animated)
{
    if (stack_.size() > 1)
        popTo(*stack_[stack_.size() - 2], animated);
}

void NavigationController::popToRoot(bool animated)
{
    popTo(*stack_.front(), animated);
}

void NavigationController::popTo(const ViewController &controller, bool animated)
{
    const auto target = std::ranges::find(stack_, &controller, &std::shared_ptr<ViewController>::get);
    if (target == stack_.end() || target + 1 == stack_.end())
        return;
    const auto previous = stack_.back();
    const std::vector gone(target + 1, stack_.end());
    stack_.erase(target + 1, stack_.end());
    if (isViewLoaded())
        show(previous, animated ? Direction::Backward : Direction::None);
    for (const auto &screen : gone) // which may still have shown the bar again as it went
        disown(*screen);
}

void NavigationController::setViewControllers(std::vector<std::shared_ptr<ViewController>> controllers, bool animated)
{
    const auto previous = stack_.back();
    for (const auto &screen : stack_)
        disown(*screen);
    stack_ = std::move(controllers);
    for (const auto &screen : stack_)
        adopt(*screen);
    if (isViewLoaded() && previous != stack_.back())
        show(previous, animated ? Direction::Forward : Direction::None);
}

void NavigationController::show(const std::shared_ptr<ViewController> &previous, Direction direction)
{
    finishTransition();
    view()->endEditing();
    Screen::main().ignoreSecondTap();
    const bool animated = direction != Direction::None;
    const auto next = stack_.back();
    if (auto *tabs = tabBarController())
        tabs->updateTabBar(animated);
    content_->setFrame(view()->bounds()); // with or without the room of the tab bar

    if (previous)
        previous->beginAppearance(false, animated);
    next->setViewFrame(contentFrame());
    const auto nextView = next->view();
    // A swipe has shown the screen below, which is not always the one that comes.
    for (const auto views = content_->subviews(); const auto &other : views)
        if (other != nextView && (!previous || other != previous->view()))
            other->removeFromSuperview();
    const bool visible = content_->window();
    if (visible && previous)
        next->beginAppearance(true, animated);
    // The screen may have hidden or shown the bar as it appeared.
    next->setViewFrame(contentFrame());
    if (direction == Direction::Backward)
        content_->insertSubview(nextView, 0);
    else
        content_->addSubview(nextView);
    updateBar();

    transition_ = [previous, next, visible] {
        if (previous) {
            previous->view()->removeFromSuperview();
            previous->endAppearance();
        }
        if (visible && previous)
            next->endAppearance();
    };
    if (!animated || !previous)
        return finishTransition();

    const auto previousView = previous->view();
    const qreal wide = content_->width();
    if (direction == Direction::Forward)
        nextView->setLeft(wide);
    else
        nextView->setLeft(previousView->left() * coveredShift - wide * coveredShift);
    animate(
        slideSeconds,
        [&] {
            nextView->setLeft(0);
            previousView->setLeft(direction == Direction::Forward ? -wide * coveredShift : wide);
        },
        [self = weak_from_this(), next] {
            // Another push or pop may have finished this one early and be on its way itself.
            const auto navigation = std::static_pointer_cast<NavigationController>(self.lock());
            if (navigation && navigation->stack_.back() == next)
                navigation->finishTransition();
        });
}

void NavigationController::finishTransition()
{
    if (const auto finish = std::exchange(transition_, {}))
        finish();
}

void NavigationController::dragBack(const Pan &pan)
{
    const auto dragged = stack_.back();
    switch (pan.state) {
    case GestureState::Began:
        finishTransition();
        endEditing();
        dragging_ = true;
        return uncoverPrevious();
    case GestureState::Changed:
        if (dragging_ && !transition_)
            dragged->view()->setLeft(qMax(0.0, pan.translation.x()));
        return;
    case GestureState::Ended:
    case GestureState::Cancelled:
        if (!std::exchange(dragging_, false) || transition_)
            return;
        if (pan.state == GestureState::Ended && (pan.translation.x() > content_->width() / 3 || pan.velocity.x() > 400))
            dragged->back();
        // The screen may have refused to go, or asks first.
        if (stack_.back() == dragged && !transition_)
            settleDrag();
    }
}

void NavigationController::uncoverPrevious()
{
    if (stack_.size() < 2)
        return;
    const auto &below = stack_[stack_.size() - 2];
    below->setViewFrame(contentFrame());
    content_->insertSubview(below->view(), 0);
}

void NavigationController::settleDrag()
{
    const auto below = stack_.size() > 1 ? stack_[stack_.size() - 2]->view() : nullptr;
    transition_ = [below] {
        if (below)
            below->removeFromSuperview();
    };
    animate(
        0.2, [&] { top().view()->setLeft(0); },
        [self = weak_from_this(), dragged = stack_.back()] {
            const auto navigation = std::static_pointer_cast<NavigationController>(self.lock());
            if (navigation && navigation->stack_.back() == dragged)
                navigation->finishTransition();
        });
}

void NavigationController::setNavigationBarHidden(bool hidden, bool animated)
{
    if (std::exchange(barHidden_, hidden) == hidden || !isViewLoaded())
        return;
    if (!hidden)
        bar_->setHidden(false);
    animate(
        animated ? 0.25 : 0, [&] { bar_->setTop(hidden ? -fullBarHeight : 0); },
        [bar = bar_, self = weak_from_this()] {
            if (const auto navigation = std::static_pointer_cast<NavigationController>(self.lock()))
                bar->setHidden(navigation->barHidden_);
        });
    layOut();
}

void NavigationController::updateBar()
{
    if (bar_)
        bar_->show(top(), stack_.size() > 1, tint_);
}

std::shared_ptr<Button> barButton(const QString &title, std::function<void()> action)
{
    auto button = make<Button>(QRectF(), title, std::move(action));
    button->setFont(systemFont(16));
    button->setFrame({0, 0, qMax(44.0, button->sizeThatFits({}).width()), NavigationController::barHeight});
    return button;
}

std::shared_ptr<Button> barButton(const Image &image, std::function<void()> action)
{
    auto button = make<Button>(QRectF(0, 0, 36, NavigationController::barHeight), QString(), std::move(action));
    button->setImage(image);
    return button;
}
