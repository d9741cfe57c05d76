#include "ui/Toast.h"

#include "platform/Animation.h"
#include "platform/Control.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/NotificationCenter.h"
#include "platform/Screen.h"
#include "platform/Spinner.h"
#include "platform/Timer.h"
#include "platform/Window.h"
#include "ui/Colors.h"
#include "ui/Panel.h"
#include "ui/Text.h"

namespace {

constexpr double toastSeconds = 5, fadeSeconds = 0.2, slideSeconds = 0.35;
const QColor boxColor(0, 0, 0, 204);

bool isLocked()
{
    const auto key = Window::key();
    return key && key->level() == lockLevel;
}

bool isBehindLock(const View &view)
{
    return isLocked() && view.window() != Window::key().get();
}

/// One that fades away no longer counts: the next may already stand there.
class Message : public View
{
public:
    using View::View;

    void fadeOut()
    {
        leaving = true;
        setTouchable(false);
        animate(
            fadeSeconds, [this] { setAlpha(0); }, [self = shared_from_this()] { self->removeFromSuperview(); });
    }

    bool leaving = false;
};

template<std::derived_from<Message> Kind>
std::shared_ptr<Kind> shownOn(const View &view)
{
    for (const auto &subview : view.subviews())
        if (auto found = std::dynamic_pointer_cast<Kind>(subview); found && !found->leaving)
            return found;
    return nullptr;
}

class Toast : public Message
{
public:
    Toast(const View &over, const QString &words) : text(words)
    {
        constexpr qreal padding = 10, above = 10;
        const auto label = add<Label>(QRectF(), text);
        label->setFont(systemFont(15));
        label->setTextColor(Qt::white);
        label->setMaxLines(0);
        label->setAlignment(Qt::AlignHCenter);
        QSizeF size = label->sizeThatFits({over.width() * 0.8, 1e6});
        size.setHeight(qMin(size.height(), over.height() * 0.8));
        label->setFrame({QPointF(padding, padding), size});
        size = size.grownBy({padding, padding, padding, padding});
        setFrame({{(over.width() - size.width()) / 2, over.height() - above - size.height()}, size});
        setBackgroundColor(boxColor);
        setCornerRadius(10);
        setTouchable(false);
    }

    void beginTime()
    {
        end_ = Timer::once(toastSeconds, [this] {
            if (!isBehindLock(*this))
                fadeOut();
        });
    }

    const QString text;

private:
    Timer end_;
};

std::weak_ptr<Toast> latest;

/// A button at the foot of the screen, or the bar that stands there, can be read while a toast shows above it.
void keepOffFoot(Toast &toast, View &view)
{
    constexpr qreal gap = 10;
    for (const qreal share : {1., .5, 0.}) {
        View *const under = view.hitTest({toast.center().x(), toast.top() + share * toast.height()});
        for (View *part = under; part && part != &view; part = part->superview()) {
            const bool isBar = part->superview() == &view;
            const bool isButton = part == under && dynamic_cast<Control *>(part);
            const qreal above = part->convertTo(view, QPointF()).y() - gap - toast.height();
            if ((isBar || isButton) && above > view.height() / 2)
                toast.setTop(above);
        }
    }
}

class Activity : public Message
{
public:
    Activity(const View &over, const QString &text)
    {
        const auto label = make<Label>(QRectF(), text);
        label->setFont(systemFont(15));
        label->setTextColor(Qt::white);
        label->setAlignment(Qt::AlignHCenter);
        const qreal wide = qBound(100.0, label->sizeThatFits({1e6, 1e6}).width() + 20, over.width() * 0.8);
        setFrame({(over.width() - wide) / 2, (over.height() - 100) / 2, wide, 100});
        add<Spinner>(QRectF((wide - 40) / 2, 14, 40, 40));
        label->setFrame({10, 66, wide - 20, 20});
        addSubview(label);
        setBackgroundColor(boxColor);
        setCornerRadius(10);
    }

    int requests = 1;
};

class BlankView : public Message
{
public:
    BlankView(const View &over, const QString &message, std::function<void()> action) : Message(over.bounds())
    {
        constexpr QSizeF picture(100, 150);
        const qreal top = qMin(60.0, qMax(0.0, (height() - picture.height() - 70) / 2));
        add<ImageView>(QRectF({(width() - picture.width()) / 2, top}, picture), Image::named("img_people"));
        const auto label = add<Label>(QRectF(20, top + picture.height() + 20, width() - 40, 40), message);
        label->setFont(systemFont(15));
        label->setTextColor(qiroGrayColor());
        label->setAlignment(Qt::AlignHCenter);
        label->setMaxLines(2);
        label->setAlignsTop(true);
        setTouchable(bool(action));
        onTap(std::move(action));
    }
};

} // namespace

void makeToast(View &view, const QString &text)
{
    if (!isValid(text))
        return;
    if (const auto earlier = latest.lock(); earlier && isBehindLock(*earlier) == isBehindLock(view)) {
        // What somebody reads doesn't go for the word of a screen that nobody sees, nor for a part of it: when the
        // network is lost a list says so right after the payment that could not be sent.
        const bool saysMore = !earlier->leaving && earlier->text.size() > text.size() && earlier->text.contains(text);
        if (earlier->isInSight() && (!view.isInSight() || saysMore))
            return;
        earlier->removeFromSuperview();
    }
    const auto toast = make<Toast>(view, text);
    keepOffFoot(*toast, view);
    view.addSubview(toast);
    latest = toast;
    // Who toasts often goes back right after it: then other buttons slide in below, those of the tab bar perhaps.
    runLater(slideSeconds, [weak = std::weak_ptr(toast)] {
        if (const auto shown = weak.lock(); shown && shown->superview())
            animate(fadeSeconds, [&] { keepOffFoot(*shown, *shown->superview()); });
    });
    toast->setAlpha(0);
    animate(fadeSeconds, [&] { toast->setAlpha(1); });
    toast->beginTime();
    NotificationCenter::shared().observe(toast, "kUnlocked", [weak = std::weak_ptr(toast)](auto &) {
        const auto waiting = weak.lock();
        waiting->beginTime();
        if (const Window *window = waiting->window(); window && window->isVisible())
            latest = waiting; // what the lock said since has gone with it
    });
}

void makeToastOnKeyWindow(const QString &text)
{
    if (const auto window = isLocked() ? Screen::main().windows().front() : Window::key())
        makeToast(*window, text);
}

bool isToastInSight()
{
    const auto shown = latest.lock();
    return shown && !shown->leaving && shown->isInSight();
}

void makeToastActivity(View &view, const QString &text)
{
    if (const auto shown = shownOn<Activity>(view)) {
        ++shown->requests;
        return;
    }
    const auto activity = view.add<Activity>(view, text);
    view.setTouchable(false);
    // A screen that is still being built adds its form over it.
    afterThisEvent([weak = std::weak_ptr(activity)] {
        if (const auto shown = weak.lock(); shown && shown->superview())
            shown->superview()->bringSubviewToFront(*shown);
    });
}

void hideToastActivity(View &view)
{
    const auto shown = shownOn<Activity>(view);
    if (!shown || --shown->requests > 0)
        return;
    view.setTouchable(true);
    shown->fadeOut();
}

void showBlankViewWithMessage(View &view, const QString &message, std::function<void()> action)
{
    hideBlankView(view);
    view.add<BlankView>(view, message, std::move(action));
}

void showFailedLoad(View &view, std::function<void()> reload)
{
    showBlankViewWithMessage(view, notLoaded, std::move(reload));
}

void hideBlankView(View &view)
{
    if (const auto shown = shownOn<BlankView>(view))
        shown->removeFromSuperview();
}
