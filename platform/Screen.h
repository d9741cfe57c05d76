#pragma once

#include "platform/TouchDispatcher.h"

#include <QImage>

class Glass;
class QKeyEvent;
class QMouseEvent;
class QQuickWindow;
class QWheelEvent;
class StatusBar;
class Window;

/// The phone's screen: one desktop window that shows the app's windows, the topmost level last.
class Screen
{
public:
    /// The one screen. It is made at first use and lives until the application object goes.
    static Screen &main();
    ~Screen();

    void show();
    /// Comes back once a person sees it: what takes time may follow.
    void showAtOnce();
    /// In points: 375 × 667, unless QIRO_PHONE says another, such as "320x568".
    static QSize usualPhone();
    void setPoints(const QSize &size);
    QRectF points() const { return points_; }
    /// The area below the status bar.
    QRectF applicationFrame() const { return points_.adjusted(0, statusBarHeight, 0, 0); }
    static constexpr qreal statusBarHeight = 20;
    /// Of the desktop, perhaps no whole number.
    double pixelsPerPoint() const;

    const std::vector<std::shared_ptr<Window>> &windows() const { return windows_; }
    std::shared_ptr<Window> keyWindow() const { return key_.lock(); }
    View *hitTest(const QPointF &position) const;
    /// Takes a finger away from this view and all in it, before they show something else.
    void cancelTouches(const View &view) { touches_.cancelIn(view); }
    /// Something else comes to lie under the finger: the second tap of a double tap is not meant for it.
    void ignoreSecondTap() { ignoresSecondTap_ = true; }

    /// What a person sees now.
    QImage picture();
    /// The desktop's window, for what must know it: input from tests, dialogs.
    QQuickWindow &desktopWindow() const;

private:
    friend class Glass;
    friend class Window;

    Screen();
    void showWindow(const std::shared_ptr<Window> &window);
    void hideWindow(const std::shared_ptr<Window> &window);
    void restack();
    View *touchedAt(const QPointF &position) const;
    /// True when the event is dealt with; else it goes to the item under it.
    bool handleMouse(const QMouseEvent &event);
    bool isUnintended(const QMouseEvent &press);
    bool handleWheel(const QWheelEvent &event);
    void handleKey(const QKeyEvent &event);

    std::unique_ptr<Glass> glass_;
    QRectF points_;
    std::vector<std::shared_ptr<Window>> windows_;
    std::weak_ptr<Window> key_;
    std::shared_ptr<StatusBar> statusBar_;
    TouchDispatcher touches_;
    struct
    {
        quint64 time = 0; // in milliseconds
        QPointF position;
    } lastPress_;
    bool ignoresSecondTap_ = false;
};
