#include "tests/support/Person.h"

#include "platform/Screen.h"
#include "platform/Window.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QInputMethodEvent>
#include <QQuickWindow>
#include <QWheelEvent>

#include <map>

// What Qt's own tests use: the event takes the whole road that one from the desktop takes.
Q_GUI_EXPORT void qt_handleMouseEvent(QWindow *window, const QPointF &local, const QPointF &global,
                                      Qt::MouseButtons state, Qt::MouseButton button, QEvent::Type type,
                                      Qt::KeyboardModifiers modifiers, int timestamp);

namespace {

QQuickWindow &glass()
{
    return Screen::main().desktopWindow();
}

/// The time on the finger's events, in milliseconds. A person takes a second between two taps, however fast a test is.
int now = 1000;

void touch(QEvent::Type type, const QPointF &point, Qt::MouseButton button = Qt::LeftButton)
{
    qt_handleMouseEvent(&glass(), point, glass().mapToGlobal(point),
                        type == QEvent::MouseButtonRelease ? Qt::NoButton : button,
                        type == QEvent::MouseMove ? Qt::NoButton : button, type, Qt::NoModifier, now);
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
    return isOnScreen(view) && fits(view) ? &view : nullptr;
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

/// From the top of the screen down, each with its place.
std::multimap<int, QString> readableTexts()
{
    std::multimap<int, QString> texts;
    searchAll([&](const View &view) {
        if (const QString text = view.readableText().trimmed(); !text.isEmpty())
            texts.emplace(int(Person::middleOf(view).y()), text);
        return false;
    });
    return texts;
}

/// Nothing lies over it, such as the bar of the tabs.
bool isInReach(const View &view)
{
    const View *hit = Screen::main().hitTest(Person::middleOf(view));
    return hit && (hit->isInside(view) || view.isInside(*hit));
}

class PictureKeeper : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo &test) override
    {
        name_ = QString("failed_%1_%2").arg(test.test_suite_name(), test.name()).replace('/', '_');
    }

    void OnTestPartResult(const testing::TestPartResult &result) override
    {
        // The first failure is the one that explains the others.
        if (result.failed() && !name_.isEmpty() && !QGuiApplication::allWindows().isEmpty())
            Person::keepPicture(std::exchange(name_, {}));
    }

    QString name_;
};

} // namespace

Person::Person(const QSize &phone)
{
    Screen::main().setPoints(phone);
    Screen::main().show();
    Screen::main().desktopWindow().requestActivate();
}

QSize Person::usualPhone()
{
    return Screen::usualPhone();
}

View *Person::find(const QString &text) const
{
    if (View *same = searchAll([&](const View &view) { return view.readableText() == text; }))
        return same;
    return searchAll([&](const View &view) { return view.readableText().contains(text); });
}

bool Person::reads(const QString &text) const
{
    const View *shown = find(text);
    return shown && shown->readableText() == text;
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
    now += 1000;
    touch(QEvent::MouseButtonPress, point);
    touch(QEvent::MouseButtonRelease, point);
}

bool Person::tap(const QString &text, Place place) const
{
    const View *view = find(text);
    if (view)
        tap(*view);
    else
        failToFind(text, place);
    return view;
}

void Person::pick(const QStringList &texts, Place place) const
{
    for (const QString &text : texts) {
        waitFor(text);
        settle();
        tap(text, place);
    }
    settle();
}

void Person::settle() const
{
    waitUntilGone("中...");
    look();
}

void Person::failToFind(const QString &text, Place place)
{
    QStringList lines;
    for (const auto &[top, line] : readableTexts())
        lines << line;
    ADD_FAILURE_AT(place.file, place.line) << "There is no " << text.toStdString() << " to tap. What can be read:\n"
                                           << lines.join('\n').toStdString();
}

void Person::fill(const QString &placeholder, const QString &text, Place place) const
{
    // A form that waits for its server takes no touches, and the field before would get the text.
    waitUntilGone("中...");
    if (!tap(placeholder, place))
        return;
    QKeyEvent selectAll(QEvent::KeyPress, Qt::Key_A, Qt::ControlModifier);
    QCoreApplication::sendEvent(&glass(), &selectAll);
    press(Qt::Key_Backspace);
    type(text);
}

bool Person::scrollTo(const QString &text, Place place) const
{
    const QPointF middle = Screen::main().points().center();
    for (const int direction : {-1, 1})
        for (std::multimap<int, QString> before, seen = readableTexts(); seen != before; seen = readableTexts()) {
            if (const View *view = find(text); view && isInReach(*view))
                return true;
            before = std::move(seen);
            turnWheel(middle, direction * middle.y() / 2);
            waitUntilGone("加载中...");
        }
    failToFind(text, place);
    return false;
}

void Person::turnWheel(const QPointF &point, qreal distance) const
{
    QWheelEvent event(point, glass().mapToGlobal(point), QPoint(0, int(distance)), {}, Qt::NoButton, Qt::NoModifier,
                      Qt::NoScrollPhase, false);
    QCoreApplication::sendEvent(&glass(), &event);
    QCoreApplication::processEvents();
}

void Person::doubleTap(const QPointF &point) const
{
    constexpr int pause = 100;
    tap(point);
    now += pause;
    touch(QEvent::MouseButtonPress, point);
    touch(QEvent::MouseButtonRelease, point);
}

void Person::clickOtherButton(const QPointF &point) const
{
    now += 1000;
    touch(QEvent::MouseButtonPress, point, Qt::RightButton);
    touch(QEvent::MouseButtonRelease, point, Qt::RightButton);
}

void Person::tap(const View &view) const
{
    tap(middleOf(view));
}

void Person::hold(const QPointF &point, double seconds) const
{
    now += 1000;
    touch(QEvent::MouseButtonPress, point);
    wait(seconds);
    touch(QEvent::MouseButtonRelease, point);
}

void Person::drag(const QPointF &from, const QPointF &to, double seconds) const
{
    constexpr int steps = 10;
    now += 1000;
    touch(QEvent::MouseButtonPress, from);
    for (int i = 1; i <= steps; ++i) {
        touch(QEvent::MouseMove, from + (to - from) * i / steps);
        wait(seconds / steps);
    }
    touch(QEvent::MouseButtonRelease, to);
}

QPointF Person::uncoverButtonOf(const QString &row) const
{
    const qreal right = Screen::main().points().width(), y = middleOf(*find(row)).y();
    drag({right - 60, y}, {right - 260, y}, 0.3);
    wait(0.3);
    return {right - 30, y};
}

void Person::draw(const std::vector<QPointF> &points) const
{
    constexpr int steps = 6;
    now += 1000;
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

void Person::press(int key, Qt::KeyboardModifiers modifiers) const
{
    for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
        QKeyEvent event(type, key, modifiers);
        QCoreApplication::sendEvent(&glass(), &event);
    }
    QCoreApplication::processEvents();
}

QImage Person::look(const QString &name) const
{
    QCoreApplication::processEvents();
    return keepPicture(name);
}

QImage Person::keepPicture(const QString &name)
{
    QImage picture = Screen::main().picture();
    const QString folder = qEnvironmentVariable("QIRO_PICTURES");
    if (!folder.isEmpty() && !name.isEmpty()) {
        QDir().mkpath(folder);
        picture.save(folder + '/' + name + ".png");
    }
    return picture;
}

void keepPicturesOfFailures()
{
    if (qEnvironmentVariableIsSet("QIRO_PICTURES"))
        testing::UnitTest::GetInstance()->listeners().Append(new PictureKeeper);
}
