#include "platform/TabBarController.h"

#include "platform/Animation.h"
#include "platform/Button.h"
#include "platform/NavigationController.h"

TabBarController::TabBarController(std::vector<Tab> tabs) : tabs_(std::move(tabs))
{
    for (const auto &tab : tabs_)
        adopt(*tab.controller);
}

TabBarController::~TabBarController()
{
    for (const auto &tab : tabs_)
        disown(*tab.controller);
}

void TabBarController::viewDidLoad()
{
    content_ = add<View>(view()->bounds());
    bar_ = add<View>(QRectF(0, view()->height() - barHeight, view()->width(), barHeight));
    bar_->setBackgroundColor(QColor(0xf9, 0xf9, 0xf9));
    bar_->add<View>(QRectF(0, 0, bar_->width(), 0.5))->setBackgroundColor(QColor(0xb2, 0xb2, 0xb2));
    const qreal wide = bar_->width() / qreal(tabs_.size());
    for (std::size_t i = 0; i < tabs_.size(); ++i) {
        const auto button = bar_->add<Button>(QRectF(wide * qreal(i), 1, wide, barHeight - 1), tabs_[i].title);
        button->setImage(tabs_[i].image);
        button->setImage(tabs_[i].selectedImage, ControlState::Selected);
        button->setImage(tabs_[i].selectedImage, ControlState::Highlighted);
        button->setImagePlace(ImagePlace::Top, 2);
        button->setImageSize({26, 26});
        button->setFont(systemFont(11));
        button->setTitleColor(QColor(0x92, 0x92, 0x92));
        button->setTag(int(i) + 1);
        button->onTap([this, i] {
            setSelectedIndex(i);
            if (const auto chosen = chosen_)
                chosen(i);
        });
    }
    setSelectedColor(selectedColor_);
    showSelected();
}

void TabBarController::setSelectedColor(const QColor &color)
{
    selectedColor_ = color;
    if (!bar_)
        return;
    for (std::size_t i = 0; i < tabs_.size(); ++i)
        for (const ControlState state : {ControlState::Selected, ControlState::Highlighted})
            static_cast<Button *>(bar_->viewWithTag(int(i) + 1))->setTitleColor(color, state);
}

std::vector<std::shared_ptr<ViewController>> TabBarController::shownChildren() const
{
    return {tabs_[selected_].controller};
}

void TabBarController::setSelectedIndex(std::size_t index)
{
    if (index >= tabs_.size() || index == selected_)
        return;
    const auto previous = tabs_[selected_].controller;
    selected_ = index;
    if (!isViewLoaded())
        return;
    previous->leave(false);
    previous->view()->removeFromSuperview();
    showSelected();
    if (view()->window())
        selected().enter(false);
}

void TabBarController::showSelected()
{
    for (std::size_t i = 0; i < tabs_.size(); ++i)
        static_cast<Button *>(bar_->viewWithTag(int(i) + 1))->setSelected(i == selected_);
    updateTabBar(false);
    content_->addSubview(selected().view());
}

bool TabBarController::hidesBar() const
{
    const auto *navigation = dynamic_cast<const NavigationController *>(&selected());
    return navigation && navigation->viewControllers().size() > 1;
}

void TabBarController::updateTabBar(bool animated)
{
    if (!bar_)
        return;
    const bool hides = hidesBar();
    selected().setViewFrame({0, 0, view()->width(), view()->height() - (hides ? 0 : barHeight)});
    if (selected().isViewLoaded())
        selected().view()->layoutIfNeeded();
    // The bar leaves and returns with the screen that it belongs to.
    animate(animated ? 0.3 : 0, [&] { bar_->setLeft(hides ? -view()->width() : 0); });
}
