#include "platform/ViewController.h"

#include "platform/Animation.h"
#include "platform/NavigationController.h"
#include "platform/Screen.h"
#include "platform/TabBarController.h"
#include "platform/Window.h"

namespace {
constexpr double slideSeconds = 0.35;
}

ViewController::ViewController() = default;

ViewController::~ViewController()
{
    for (const auto &child : children_)
        child->parent_ = nullptr;
    if (presented_) {
        presented_->presenter_ = nullptr;
        presented_->view()->removeFromSuperview();
    }
}

const std::shared_ptr<View> &ViewController::view()
{
    if (!view_) {
        loadView();
        viewDidLoad();
    }
    return view_;
}

void ViewController::loadView()
{
    view_ = make<View>(viewFrame_.value_or(Screen::main().points()));
    view_->setBackgroundColor(Qt::white);
}

void ViewController::setViewFrame(const QRectF &frame)
{
    viewFrame_ = frame;
    if (view_)
        view_->setFrame(frame);
}

void ViewController::setTitle(const QString &title)
{
    title_ = title;
    updateNavigationItem();
}

void ViewController::updateNavigationItem()
{
    if (auto *navigation = dynamic_cast<NavigationController *>(parent_))
        navigation->updateBar();
}

bool ViewController::awaitsAnswer() const
{
    return item_.awaited > 0 ||
           std::ranges::any_of(shownChildren(), [](const auto &page) { return page->awaitsAnswer(); });
}

NavigationController *ViewController::navigationController() const
{
    for (ViewController *outer = parent_; outer; outer = outer->parent_)
        if (auto *navigation = dynamic_cast<NavigationController *>(outer))
            return navigation;
    return nullptr;
}

TabBarController *ViewController::tabBarController() const
{
    for (ViewController *outer = parent_; outer; outer = outer->parent_)
        if (auto *tabs = dynamic_cast<TabBarController *>(outer))
            return tabs;
    return nullptr;
}

void ViewController::open(std::shared_ptr<ViewController> next)
{
    ViewController *outermost = this; // of the app, or of a panel over it
    while (outermost->parent_)
        outermost = outermost->parent_;
    const bool isInFront = view()->window() && &outermost->frontmost() == this;
    if (auto *navigation = navigationController(); navigation && isInFront)
        navigation->push(std::move(next));
}

/// Takes a screen out from below those that were opened over it. False when there are none.
static bool removeCovered(NavigationController &navigation, ViewController &screen)
{
    auto screens = navigation.viewControllers();
    const auto found = std::ranges::find(screens, &screen, &std::shared_ptr<ViewController>::get);
    if (found == screens.end() || found + 1 == screens.end())
        return false;
    screen.view()->removeFromSuperview(); // it may be in sight while the one above is dragged aside
    screens.erase(found);
    navigation.setViewControllers(std::move(screens));
    return true;
}

void ViewController::back()
{
    NavigationController *navigation = navigationController();
    if (navigation && removeCovered(*navigation, *this))
        return;
    if (navigation && navigation->viewControllers().size() > 1)
        navigation->pop();
    else if (ViewController *outermost = navigation ? navigation : this; outermost->presenter_)
        outermost->dismiss();
}

ViewController &ViewController::frontmost()
{
    if (presented_)
        return presented_->frontmost();
    const auto shown = shownChildren();
    return shown.empty() ? *this : shown.back()->frontmost();
}

void ViewController::present(std::shared_ptr<ViewController> controller, bool animated, std::function<void()> done)
{
    View *shownIn = view()->window();
    if (presented_ || !shownIn)
        return;
    endEditing();
    presented_ = std::move(controller);
    ViewController &next = *presented_;
    next.presenter_ = this;
    next.left_ = false;
    next.setViewFrame(shownIn->bounds());
    shownIn->addSubview(next.view());
    beginAppearance(false, animated);
    next.beginAppearance(true, animated);
    auto arrived = [self = shared_from_this(), shown = presented_, done = std::move(done)] {
        if (self->presented_ == shown) {
            self->endAppearance();
            shown->endAppearance();
        }
        if (done)
            done();
    };
    if (!animated)
        return arrived();
    next.view()->setTop(shownIn->height());
    animate(
        slideSeconds, [&] { next.view()->setTop(0); }, std::move(arrived));
}

void ViewController::dismiss(bool animated, std::function<void()> done)
{
    if (!presented_) {
        if (presenter_)
            presenter_->dismiss(animated, std::move(done));
        else if (parent_)
            parent_->dismiss(animated, std::move(done));
        return;
    }
    const auto going = std::exchange(presented_, nullptr);
    going->presenter_ = nullptr;
    going->left_ = true;
    going->endEditing();
    going->beginAppearance(false, animated);
    beginAppearance(true, animated);
    auto gone = [self = shared_from_this(), going, done = std::move(done)] {
        going->view()->removeFromSuperview();
        going->endAppearance();
        self->endAppearance();
        if (done)
            done();
    };
    if (!animated)
        return gone();
    animate(
        slideSeconds, [&] { going->view()->setTop(going->view()->height()); }, std::move(gone));
}

void ViewController::adopt(ViewController &child)
{
    child.parent_ = this;
    child.left_ = false;
}

void ViewController::disown(ViewController &child)
{
    child.parent_ = nullptr;
    child.left_ = true;
}

void ViewController::addChild(std::shared_ptr<ViewController> child)
{
    adopt(*child);
    children_.push_back(child);
    if (stage_ == Stage::There || stage_ == Stage::Coming)
        child->enter(false);
}

void ViewController::removeFromParent()
{
    if (!parent_)
        return;
    const auto self = shared_from_this();
    ViewController *outer = parent_;
    leave(false);
    if (view_)
        view_->removeFromSuperview();
    outer->disown(*this);
    std::erase(outer->children_, self);
}

bool ViewController::isLeft() const
{
    return left_ || (parent_ && parent_->isLeft());
}

void ViewController::beginAppearance(bool appears, bool animated)
{
    const Stage next = appears ? Stage::Coming : Stage::Going;
    const bool idle =
        appears ? stage_ == Stage::Coming || stage_ == Stage::There : stage_ == Stage::Going || stage_ == Stage::Away;
    if (idle)
        return;
    view();
    stage_ = next;
    animated_ = animated;
    if (appears)
        viewWillAppear(animated);
    else
        viewWillDisappear(animated);
    for (const auto &child : shownChildren())
        child->beginAppearance(appears, animated);
}

void ViewController::endAppearance()
{
    if (stage_ == Stage::Coming) {
        stage_ = Stage::There;
        viewDidAppear(animated_);
        if (std::exchange(hasAppeared_, true))
            for (const auto &action : returns_)
                action();
    } else if (stage_ == Stage::Going) {
        stage_ = Stage::Away;
        viewDidDisappear(animated_);
    }
    for (const auto &child : shownChildren())
        child->endAppearance();
}

void ViewController::enter(bool animated)
{
    beginAppearance(true, animated);
    endAppearance();
}

void ViewController::leave(bool animated)
{
    beginAppearance(false, animated);
    endAppearance();
}
