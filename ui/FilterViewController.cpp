#include "ui/FilterViewController.h"

#include "platform/NavigationController.h"
#include "platform/Screen.h"
#include "ui/Panel.h"

namespace {

constexpr qreal uncovered = 50;

/// False when the back key finds nothing to leave inside the panel.
bool goBack(const NavigationController &navigation)
{
    ViewController &front = navigation.top().frontmost();
    if (&front == navigation.viewControllers().front().get())
        return false;
    front.back();
    return true;
}

} // namespace

FilterViewController &FilterViewController::sharedFilterController()
{
    static FilterViewController controller;
    return controller;
}

void FilterViewController::presentWithContentViewController(std::shared_ptr<ViewController> content, bool animated)
{
    if (!shown_.expired())
        return;
    const auto navigation = make<NavigationController>(std::move(content));
    shown_ = navigation;
    navigation->setViewFrame(Screen::main().points().adjusted(uncovered, 0, 0, 0));
    showPanel(navigation->view(), {.entrance = Entrance::FromRight,
                                   .animated = animated,
                                   .stays = true,
                                   .back = [navigation] { return goBack(*navigation); },
                                   .closed =
                                       [this, navigation, animated] {
                                           shown_.reset();
                                           navigation->leave(animated);
                                       }});
    navigation->enter(animated);
}

void FilterViewController::dismissAnimated(bool animated)
{
    if (const auto navigation = shown_.lock())
        closePanel(*navigation->view(), animated);
}
