#pragma once

#include "platform/View.h"

class ViewController;

/// The bottom of a tree of views. Alerts and overlays come in windows of a higher level.
class Window : public View
{
public:
    explicit Window(double level = 0);
    /// Where alerts and choosers stand, the latest on top.
    static constexpr double alertLevel = 10;
    ~Window() override;

    double level() const { return level_; }
    void setRootViewController(std::shared_ptr<ViewController> controller);
    const std::shared_ptr<ViewController> &rootViewController() const { return root_; }

    /// Shows the window; the screen keeps it until it is hidden.
    void makeVisible();
    /// The same, and toasts and pop-overs of the app now go on this window.
    void makeKeyAndVisible();
    void hide();
    bool isVisible() const;

    /// The phone's back key, which goes to the topmost window.
    virtual void back();

    static std::shared_ptr<Window> key();

protected:
    void layoutSubviews() override;

private:
    double level_;
    std::shared_ptr<ViewController> root_;
};
