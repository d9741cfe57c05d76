#pragma once

#include "platform/ViewController.h"

class Button;
class NavigationBar;

/// A stack of screens under one bar.
class NavigationController : public ViewController
{
public:
    explicit NavigationController(std::shared_ptr<ViewController> root);
    ~NavigationController() override;

    void push(std::shared_ptr<ViewController> controller, bool animated = true);
    void pop(bool animated = true);
    void popToRoot(bool animated = true);
    /// Does nothing when the screen is not in the stack.
    void popTo(const ViewController &controller, bool animated = true);
    /// Puts other screens in place of the whole stack.
    void setViewControllers(std::vector<std::shared_ptr<ViewController>> controllers, bool animated = false);

    /// From the bottom up.
    const std::vector<std::shared_ptr<ViewController>> &viewControllers() const { return stack_; }
    ViewController &top() const { return *stack_.back(); }
    /// The topmost screen of a class, or null.
    template<class T>
    std::shared_ptr<T> find() const
    {
        for (auto screen = stack_.rbegin(); screen != stack_.rend(); ++screen)
            if (auto found = std::dynamic_pointer_cast<T>(*screen))
                return found;
        return nullptr;
    }

    void setNavigationBarHidden(bool hidden, bool animated = false);
    void updateBar();
    static constexpr qreal barHeight = 44;

protected:
    void viewDidLoad() override;
    std::vector<std::shared_ptr<ViewController>> shownChildren() const override;

private:
    class Container;
    enum class Direction { None, Forward, Backward };

    QRectF contentFrame() const;
    void layOut();
    void show(const std::shared_ptr<ViewController> &previous, Direction direction);
    void finishTransition();
    void dragBack(const Pan &pan);
    void uncoverPrevious();
    void settleDrag();

    std::vector<std::shared_ptr<ViewController>> stack_;
    std::shared_ptr<View> content_;
    std::shared_ptr<NavigationBar> bar_;
    QColor barColor_{0x2c, 0x66, 0xa8}, tint_ = Qt::white;
    std::function<void()> transition_;
    bool barHidden_ = false, dragging_ = false;
};

/// Buttons for navigationItem().
std::shared_ptr<Button> barButton(const QString &title, std::function<void()> action);
std::shared_ptr<Button> barButton(const Image &image, std::function<void()> action);
