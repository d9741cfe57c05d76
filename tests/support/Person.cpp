#include "tests/support/Person.h"

#include "platform/Screen.h"
#include "platform/Window.h"

#include <QDir>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QInputMethodEvent>
#include <QMouseEvent>
#include <QQuickWindow>

namespace {

QQuickWindow &glass()
{
    return Screen::main().desktopWindow();
}

void touch(QEvent::Type type, const QPointF &point)
{
    const bool released = type == QEvent::MouseButtonRelease;
    QMouseEvent event(type, point, glass().mapToGlobal(point),
                      type == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton,
                      released ? Qt::NoButton : Qt::LeftButton, Qt::NoModifier);
    QCoreApplication::sendEvent(&glass(), &event);
    QCoreApplication::processEvents();
}

bool isOnScreen(const View &view)
{
    const QPointF middle = Person::middleOf(view);
    return view.width() > 0 && view.height() > 0 && Screen::main().points().contains(middle);
}

/// The last one drawn that fits, looking only at what is shown.
template<class Fits>
View *search(View &view, const Fits &fits)
{
    if (view.isHidden() || view.alpha() < 0.05)
        return nullptr;
    // Nobody sees, or taps, a thing where it stood before the screen was laid out.
    view.layoutIfNeeded();
    const auto views = view.subviews();
    for (auto inner = views.rbegin(); inner != views.rend(); ++inner)
        if (View *found = search(**inner, fits))
            return found;
    return fits(view.readableText()) && isOnScreen(view) ? &view : nullptr;
}

template<class Fits>
View *searchAll(const Fits &fits)
{
    const auto &windows = Screen::main().windows();
    for (auto window = windows.rbegin(); window != windows.rend(); ++window)
        if (View *found = search(**window, fits))
            return found;
    return nullptr;
}

} // namespace

Person::Person(const QSize &phone)
{
    Screen::main().setPoints(phone);
    Screen::main().show();
    Screen::main().desktopWindow().requestActivate();
}

QSize Person::usualPhone()
{
    const QStringList sides = qEnvironmentVariable("QIRO_PHONE", "375x667").split('x');
    return {sides.first().toInt(), sides.last().toInt()};
}

View *Person::find(const QString &text) const
{
    if (View *same = searchAll([&](const QString &shown) { return shown == text; }))
        return same;
    return searchAll([&](const QString &shown) { return shown.contains(text); });
}

bool Person::waitUntil(const std::function<bool()> &holds, double seconds) const
{
    QElapsedTimer clock;
    clock.start();
    while (!holds()) {
        if (clock.elapsed() > seconds * 1000)
            return false;
        QCoreApplication::processEvents(QEventLoop::AllEvents, 10);
    }
    return true;
}

View *Person::waitFor(const QString &text, double seconds) const
{
    waitUntil([&] { return sees(text); }, seconds);
    return find(text);
}

bool Person::waitUntilGone(const QString &text, double seconds) const
{
    return waitUntil([&] { return !sees(text); }, seconds);
}

void Person::wait(double seconds) const
{
    waitUntil([] { return false; }, seconds);
}

QPointF Person::middleOf(const View &view)
{
    return view.window() ? view.convertTo(*view.window(), view.bounds().center()) : QPointF(-1, -1);
}

void Person::tap(const QPointF &point) const
{
    touch(QEvent::MouseButtonPress, point);
    touch(QEvent::MouseButtonRelease, point);
}

bool Person::tap(const QString &text) const
{
    const View *view = find(text);
    if (view)
        tap(*view);
    return view;
}

void Person::doubleTap(const QPointF &point) const
{
    tap(point);
    touch(QEvent::MouseButtonDblClick, point);
    touch(QEvent::MouseButtonRelease, point);
}

void Person::tap(const View &view) const
{
    tap(middleOf(view));
}

void Person::hold(const QPointF &point, double seconds) const
{
    touch(QEvent::MouseButtonPress, point);
    wait(seconds);
    touch(QEvent::MouseButtonRelease, point);
}

void Person::drag(const QPointF &from, const QPointF &to, double seconds) const
{
    constexpr int steps = 10;
    touch(QEvent::MouseButtonPress, from);
    for (int i = 1; i <= steps; ++i) {
        touch(QEvent::MouseMove, from + (to - from) * i / steps);
        wait(seconds / steps);
    }
    touch(QEvent::MouseButtonRelease, to);
}

void Person::draw(const std::vector<QPointF> &points) const
{
    constexpr int steps = 6;
    touch(QEvent::MouseButtonPress, points.front());
    for (std::size_t i = 1; i < points.size(); ++i)
        for (int step = 1; step <= steps; ++step)
            touch(QEvent::MouseMove, points[i - 1] + (points[i] - points[i - 1]) * step / steps);
    touch(QEvent::MouseButtonRelease, points.back());
}

void Person::type(const QString &text) const
{
    QInputMethodEvent event;
    event.setCommitString(text);
    if (QObject *field = glass().focusObject())
        QCoreApplication::sendEvent(field, &event);
    QCoreApplication::processEvents();
}

void Person::press(int key) const
{
    for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
        QKeyEvent event(type, key, Qt::NoModifier);
        QCoreApplication::sendEvent(&glass(), &event);
    }
    QCoreApplication::processEvents();
}

QImage Person::look(const QString &name) const
{
    QCoreApplication::processEvents();
    QImage picture = Screen::main().picture();
    const QString folder = qEnvironmentVariable("QIRO_PICTURES");
    if (!folder.isEmpty() && !name.isEmpty()) {
        QDir().mkpath(folder);
        picture.save(folder + '/' + name + ".png");
    }
    return picture;
}
