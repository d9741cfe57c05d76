#include "ui/Panel.h"

#include "platform/ActionSheet.h"
#include "platform/Animation.h"
#include "platform/NotificationCenter.h"
#include "platform/Screen.h"
#include "platform/Window.h"

#include <QEasingCurve>

namespace {

constexpr double moveSeconds = 0.3, fadeSeconds = 0.2;
const QColor shade(0, 0, 0, 115);

class Panel : public Window
{
public:
    Panel(const std::shared_ptr<View> &content, const PanelOptions &options)
        : Window(options.overLock ? lockLevel : alertLevel), options_(options), content_(content),
          home_(content->frame())
    {
        dimmed_ = add<View>(bounds());
        dimmed_->setBackgroundColor(shade);
        dimmed_->onTap([this] { cancel(); });
        addSubview(content);
    }

    void open()
    {
        if (!options_.stays)
            for (const char *notice : {"kHideModalNotification", "kHideImageViewController"})
                NotificationCenter::shared().observe(weak_from_this(), notice, [this](const std::any &) { cancel(); });
        makeVisible();
        if (!options_.animated)
            return;
        place(false);
        animate(moveSeconds, [this] { place(true); });
        if (options_.entrance == Entrance::Pop)
            popUp();
    }

    void close(bool animated)
    {
        if (std::exchange(closing_, true))
            return;
        setTouchable(false);
        Screen::main().ignoreSecondTap();
        endEditing();
        if (const auto closed = std::exchange(options_.closed, {}))
            closed();
        const auto gone = [self = std::static_pointer_cast<Panel>(shared_from_this())] { self->hide(); };
        if (animated)
            animate(
                staysInPlace() ? fadeSeconds : moveSeconds, [this] { place(false); }, gone);
        else
            gone();
    }

    bool outlivesSignIn() const { return options_.outlivesSignIn; }

    void back() override
    {
        if (!closing_ && (!options_.back || !options_.back()))
            cancel();
    }

private:
    void cancel()
    {
        if (!options_.mustAnswer)
            close(true);
    }

    bool staysInPlace() const { return options_.entrance <= Entrance::Pop; }

    void place(bool shown)
    {
        dimmed_->setAlpha(shown);
        if (staysInPlace())
            content_->setAlpha(shown);
        else if (options_.entrance == Entrance::FromBelow)
            content_->setTop(shown ? home_.top() : height());
        else
            content_->setLeft(shown ? home_.left() : width());
    }

    /// Grows a little beyond its size and settles.
    void popUp()
    {
        animateValue(moveSeconds,
                     [content = content_, curve = QEasingCurve(QEasingCurve::OutBack)](double progress) {
                         content->setScale(0.8 + 0.2 * curve.valueForProgress(progress));
                         return true;
                     },
                     {}, {.linear = true});
    }

    PanelOptions options_;
    std::shared_ptr<View> dimmed_, content_;
    QRectF home_;
    bool closing_ = false;
};

} // namespace

void showPanel(const std::shared_ptr<View> &content, const PanelOptions &options)
{
    make<Panel>(content, options)->open();
}

void closePanel(const View &inside, bool animated)
{
    if (auto *panel = dynamic_cast<Panel *>(inside.window()))
        panel->close(animated);
}

void closeAllPanels()
{
    for (const auto windows = Screen::main().windows(); const auto &window : windows)
        if (auto *sheet = dynamic_cast<ActionSheet *>(window.get()))
            sheet->close();
        else if (auto *panel = dynamic_cast<Panel *>(window.get()); panel && !panel->outlivesSignIn())
            panel->close(false);
}
