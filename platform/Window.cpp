#include "platform/Window.h"

#include "platform/Screen.h"
#include "platform/ViewController.h"

Window::Window(double level) : View(Screen::main().points()), level_(level) {}

Window::~Window() = default;

void Window::setRootViewController(std::shared_ptr<ViewController> controller)
{
    if (root_) {
        root_->leave(false);
        root_->view()->removeFromSuperview();
    }
    root_ = std::move(controller);
    if (!root_)
        return;
    root_->view()->setFrame(bounds());
    insertSubview(root_->view(), 0);
    if (isVisible())
        root_->enter(false);
}

void Window::makeVisible()
{
    if (isVisible())
        return;
    Screen::main().showWindow(std::static_pointer_cast<Window>(shared_from_this()));
    tellMovedToWindow();
    if (root_)
        root_->enter(false);
}

void Window::makeKeyAndVisible()
{
    makeVisible();
    Screen::main().key_ = std::static_pointer_cast<Window>(shared_from_this());
}

void Window::hide()
{
    if (!isVisible())
        return;
    endEditing();
    if (root_)
        root_->leave(false);
    Screen::main().hideWindow(std::static_pointer_cast<Window>(shared_from_this()));
}

bool Window::isVisible() const
{
    return std::ranges::any_of(Screen::main().windows(), [this](const auto &window) { return window.get() == this; });
}

void Window::back()
{
    if (root_)
        root_->frontmost().back();
}

std::shared_ptr<Window> Window::key()
{
    return Screen::main().keyWindow();
}

void Window::layoutSubviews()
{
    if (root_)
        root_->view()->setFrame(bounds());
}
