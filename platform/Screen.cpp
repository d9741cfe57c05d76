#include "platform/Screen.h"

#include "platform/StatusBar.h"
#include "platform/ViewController.h"
#include "platform/Window.h"

#include <QCoreApplication>
#include <QLineF>
#include <QQuickItem>
#include <QQuickWindow>
#include <QScreen>
#include <qtestsupport_gui.h>

namespace {

// What makes two taps one double tap.
constexpr quint64 longestPause = 400; // milliseconds
constexpr qreal fingertip = 20;

bool isBackKey(const QKeyEvent &event)
{
    return event.key() == Qt::Key_Back || event.key() == Qt::Key_Escape;
}
} // namespace

/// The desktop's window. Events come to the screen first: it alone decides who owns a finger.
class Glass : public QQuickWindow
{
public:
    explicit Glass(Screen &screen) : screen_(screen)
    {
        setColor(Qt::black);
        // A Wayland desktop may enlarge the window all the same, and end an app that keeps its size then.
        connect(this, &QWindow::windowStateChanged, this, [this](Qt::WindowState state) {
            const bool enlarged = state == Qt::WindowMaximized || state == Qt::WindowFullScreen;
            setMaximumSize(enlarged ? QWindow::screen()->size() : minimumSize());
        });
    }

protected:
    bool event(QEvent *event) override
    {
        switch (event->type()) {
        case QEvent::MouseButtonPress:
        case QEvent::MouseButtonDblClick:
        case QEvent::MouseMove:
        case QEvent::MouseButtonRelease:
            return mouse(static_cast<QMouseEvent &>(*event));
        case QEvent::Wheel:
            return screen_.handleWheel(static_cast<QWheelEvent &>(*event)) || QQuickWindow::event(event);
        case QEvent::TouchBegin:
        case QEvent::TouchUpdate:
        case QEvent::TouchEnd:
            if (static_cast<QTouchEvent *>(event)->device() == finger_.get()) {
                QQuickWindow::event(event);
                event->accept(); // or it would come back as a mouse event, and again as a touch
                return true;
            }
            // Left alone, a touch comes back as the mouse events that are handled above.
            event->ignore();
            return false;
        case QEvent::TouchCancel:
            screen_.touches_.cancel();
            return true;
        default:
            return QQuickWindow::event(event);
        }
    }

    void keyPressEvent(QKeyEvent *event) override
    {
        // The back key is the phone's own: a web page that was touched would keep it. It first puts the keyboard away,
        // and what somebody was typing stays.
        if (isBackKey(*event)) {
            QQuickItem *const focused = contentItem()->scopedFocusItem();
            const bool isText = focused && focused->property("cursorPosition").isValid();
            return isText ? focused->setFocus(false) : screen_.handleKey(*event);
        }
        QQuickWindow::keyPressEvent(event);
        if (!event->isAccepted())
            screen_.handleKey(*event);
    }

private:
    bool mouse(QMouseEvent &event)
    {
        if (screen_.handleMouse(event)) {
            if (std::exchange(touches_, false)) {
                QTouchEvent taken(QEvent::TouchCancel, finger_.get());
                QQuickWindow::event(&taken);
            }
            return true;
        }
        const bool pressed = (event.buttons() | event.button()) == Qt::LeftButton;
        return pressed && screen_.touches_.isForFingers() ? touch(event) : QQuickWindow::event(&event);
    }

    /// A web page scrolls under a finger, where a mouse would mark its text.
    bool touch(const QMouseEvent &event)
    {
        touches_ = event.type() != QEvent::MouseButtonRelease;
        const auto state = event.type() == QEvent::MouseMove ? QEventPoint::Updated
                           : touches_                        ? QEventPoint::Pressed
                                                             : QEventPoint::Released;
        return qt_handleTouchEventv2(this, finger_.get(), {{0, state, event.scenePosition(), event.globalPosition()}});
    }

    bool touches_ = false;
    const std::unique_ptr<QPointingDevice> finger_{QTest::createTouchDevice()};
    Screen &screen_;
};

QSize Screen::usualPhone()
{
    const QStringList sides = qEnvironmentVariable("QIRO_PHONE").split('x');
    const QSize phone(sides.first().toInt(), sides.last().toInt());
    return phone.isEmpty() ? QSize(375, 667) : phone;
}

Screen &Screen::main()
{
    static Screen *screen = nullptr;
    if (!screen) {
        screen = new Screen;
        qAddPostRoutine([] { delete std::exchange(screen, nullptr); });
    }
    return *screen;
}

Screen::Screen() : glass_(std::make_unique<Glass>(*this)), statusBar_(make<StatusBar>())
{
    statusBar_->item()->setParentItem(glass_->contentItem());
    statusBar_->item()->setZ(1);
    setPoints(usualPhone());
}

Screen::~Screen()
{
    // Views outlive the window that drew them for a moment: they must not go down with its root item.
    statusBar_->item()->setParentItem(nullptr);
    while (!windows_.empty())
        hideWindow(windows_.back());
}

void Screen::show()
{
    glass_->show();
}

void Screen::showAtOnce()
{
    show();
    QEventLoop waiting;
    QObject::connect(glass_.get(), &QQuickWindow::frameSwapped, &waiting, &QEventLoop::quit);
    constexpr int patience = 200; // milliseconds; the desktop may keep a new window hidden
    QTimer::singleShot(patience, &waiting, &QEventLoop::quit);
    waiting.exec(QEventLoop::ExcludeUserInputEvents);
}

void Screen::setPoints(const QSize &size)
{
    points_ = {QPointF(), QSizeF(size)};
    glass_->setMinimumSize(size);
    glass_->setMaximumSize(size);
    glass_->resize(size);
    statusBar_->setFrame({0, 0, points_.width(), statusBarHeight});
    for (const auto &window : windows_)
        window->setFrame(points_);
}

double Screen::pixelsPerPoint() const
{
    return glass_->effectiveDevicePixelRatio();
}

QImage Screen::picture()
{
    return glass_->grabWindow();
}

QQuickWindow &Screen::desktopWindow() const
{
    return *glass_;
}

void Screen::showWindow(const std::shared_ptr<Window> &window)
{
    ignoreSecondTap();
    const auto above =
        std::ranges::find_if(windows_, [&](const auto &other) { return other->level() > window->level(); });
    // A field behind what comes to lie on top gives the keyboard up for good.
    std::for_each(windows_.begin(), above, [](const auto &covered) { covered->endEditing(); });
    windows_.insert(above, window);
    window->item()->setParentItem(glass_->contentItem());
    restack();
}

void Screen::hideWindow(const std::shared_ptr<Window> &window)
{
    window->item()->setParentItem(nullptr);
    std::erase(windows_, window);
    restack();
    ignoreSecondTap();
    if (key_.lock() == window)
        key_ = windows_.empty() ? nullptr : windows_.front();
}

void Screen::restack()
{
    for (std::size_t i = 1; i < windows_.size(); ++i)
        windows_[i]->item()->stackAfter(windows_[i - 1]->item());
    // Text inputs and web pages take keys, the wheel and all mouse buttons by themselves: none may behind a lock.
    for (const auto &window : windows_)
        window->item()->setEnabled(window == windows_.back());
}

View *Screen::hitTest(const QPointF &position) const
{
    for (auto window = windows_.rbegin(); window != windows_.rend(); ++window)
        if (View *hit = (*window)->hitTest(position))
            return hit;
    return nullptr;
}

View *Screen::touchedAt(const QPointF &position) const
{
    // A list may have been told to reload since the last frame: the finger belongs to what it shows after that.
    View *hit = hitTest(position);
    for (const View *before = nullptr; hit != before; hit = hitTest(position)) {
        before = hit;
        for (View *view = hit; view; view = view->superview())
            view->layoutIfNeeded();
    }
    return hit;
}

/// The second tap of a double tap whose first one changed what lies under the finger.
bool Screen::isUnintended(const QMouseEvent &press)
{
    const auto last = std::exchange(lastPress_, {press.timestamp(), press.position()});
    const bool isSecond =
        press.timestamp() - last.time < longestPause && QLineF(last.position, press.position()).length() < fingertip;
    ignoresSecondTap_ &= isSecond;
    return ignoresSecondTap_;
}

bool Screen::handleMouse(const QMouseEvent &event)
{
    const QPointF position = event.position();
    const bool left = event.button() == Qt::LeftButton;
    if (event.type() == QEvent::MouseButtonDblClick) // follows the press that it is about
        return !touches_.isActive() || !touches_.belongsToNativeItem() || touches_.isForFingers();
    if (left && event.type() == QEvent::MouseButtonPress) {
        if (isUnintended(event))
            return true;
        touches_.press(touchedAt(position), position);
    }
    const bool native = touches_.belongsToNativeItem() || !touches_.isActive();
    if (event.type() == QEvent::MouseMove)
        touches_.move(position);
    else if (event.type() == QEvent::MouseButtonRelease && left)
        touches_.release(position);
    return !native;
}

bool Screen::handleWheel(const QWheelEvent &event)
{
    const QPointF pixels = event.pixelDelta().isNull() ? QPointF(event.angleDelta()) / 2 : QPointF(event.pixelDelta());
    for (View *view = hitTest(event.position()); view; view = view->superview())
        if (view->scrollBy(pixels))
            return true;
    return false;
}

void Screen::handleKey(const QKeyEvent &event)
{
    if (windows_.empty())
        return;
    // What lies on top answers, also when that is an alert that has no use for the key.
    const auto top = windows_.back();
    if (isBackKey(event))
        top->back();
    else if (event.key() == Qt::Key_F9 && top->rootViewController()) // stands in for shaking the phone
        top->rootViewController()->frontmost().shaken();
}
