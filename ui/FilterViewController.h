#pragma once

#include <memory>

class NavigationController;
class ViewController;

/// A panel that slides in from the right and leaves a strip of the screen uncovered. The screen in it may push others,
/// which stay inside the panel; it finds itself narrower than the phone.
class FilterViewController
{
public:
    /// The one panel of the app.
    static FilterViewController &sharedFilterController();

    /// Does nothing while the panel is open.
    void presentWithContentViewController(std::shared_ptr<ViewController> content, bool animated = true);
    void dismissAnimated(bool animated = true);

private:
    std::weak_ptr<NavigationController> shown_;
};
