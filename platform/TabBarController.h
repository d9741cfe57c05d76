#pragma once

#include "platform/Image.h"
#include "platform/ViewController.h"

struct Tab
{
    std::shared_ptr<ViewController> controller;
    QString title;
    Image image, selectedImage;
};

/// A few screens side by side, one of them on show, with a bar at the bottom to change between them.
class TabBarController : public ViewController
{
public:
    explicit TabBarController(std::vector<Tab> tabs);
    ~TabBarController() override;

    void setSelectedIndex(std::size_t index);
    ViewController &selected() const { return *tabs_[selected_].controller; }
    const std::vector<Tab> &tabs() const { return tabs_; }
    void setSelectedColor(const QColor &color);
    /// Runs after a person chose a tab, also the one that was chosen already.
    void onSelect(std::function<void(std::size_t)> action) { chosen_ = std::move(action); }
    /// For navigation stacks: only their first screen has the bar below it.
    void updateTabBar(bool animated);
    static constexpr qreal barHeight = 49;

protected:
    void viewDidLoad() override;
    std::vector<std::shared_ptr<ViewController>> shownChildren() const override;

private:
    bool hidesBar() const;
    void showSelected();

    std::vector<Tab> tabs_;
    std::size_t selected_ = 0;
    QColor selectedColor_{0x2c, 0x66, 0xa8};
    std::shared_ptr<View> bar_;
    std::shared_ptr<View> content_;
    std::function<void(std::size_t)> chosen_;
};
