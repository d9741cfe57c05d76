#pragma once

#include <QImage>
#include <QPointF>
#include <QString>

#include <functional>
#include <ostream>

class View;

/// Names a test by its phone.
inline void PrintTo(const QSize &phone, std::ostream *out)
{
    *out << phone.width() << 'x' << phone.height();
}

/// Where in a test something was asked for.
struct Place
{
    const char *file;
    int line;

    static constexpr Place here(const char *file = __builtin_FILE(), int line = __builtin_LINE())
    {
        return {file, line};
    }
};

/// Somebody with the phone in hand: finds what can be seen, taps, drags, types and waits.
class Person
{
public:
    /// Picks the phone up; its size is in points.
    explicit Person(const QSize &phone = usualPhone());
    /// See Screen.
    static QSize usualPhone();

    /// The frontmost visible view that reads so, or null: of several rows the last. An exact text comes before one that
    /// only contains it.
    View *find(const QString &text) const;
    bool sees(const QString &text) const { return find(text); }
    /// As a text of its own, not as a part of one: "5" isn't read in "15:20".
    bool reads(const QString &text) const;
    /// Waits until it can be read, or for this many seconds.
    View *waitFor(const QString &text, double seconds = 20) const;
    bool waitUntil(const std::function<bool()> &holds, double seconds = 20) const;
    bool waitUntilGone(const QString &text, double seconds = 20) const;
    void wait(double seconds) const;

    void tap(const QPointF &point) const;
    /// Where there is no such thing the test fails, and lists what can be read; then it is also false.
    bool tap(const QString &text, Place place = Place::here()) const;
    void tap(const View &view) const;
    /// One text after the other, each as soon as it is there and nothing is being loaded; then waits for what follows.
    void pick(const QStringList &texts, Place place = Place::here()) const;
    /// Until nothing is being loaded, and the rows of the last answer show.
    void settle() const;
    /// Twice in quick succession.
    void doubleTap(const QPointF &point) const;
    void hold(const QPointF &point, double seconds) const;
    /// A drag flings what scrolls, so that it goes on by itself; a slow one (0.5 seconds or more) flings less.
    void drag(const QPointF &from, const QPointF &to, double seconds = 0.1) const;
    /// Pulls a row to the left, and gives the middle of the button that this uncovers.
    QPointF uncoverButtonOf(const QString &row) const;
    /// One stroke through all points without lifting.
    void draw(const std::vector<QPointF> &points) const;
    /// Scrolls what fills the screen until the text is in reach, and waits for the pages that this loads. Where it
    /// never comes the test fails.
    bool scrollTo(const QString &text, Place place = Place::here()) const;
    void turnWheel(const QPointF &point, qreal distance) const;
    /// With the mouse that a desktop has.
    void clickOtherButton(const QPointF &point) const;
    /// Taps the field with this placeholder, or this text, and types in place of what it holds.
    void fill(const QString &placeholder, const QString &text, Place place = Place::here()) const;
    /// Into the field that has the keyboard, as an input method does it.
    void type(const QString &text) const;
    void press(int key, Qt::KeyboardModifiers modifiers = Qt::NoModifier) const;

    /// The screen as it is now; kept as a file where QIRO_PICTURES names a folder.
    QImage look(const QString &name = {}) const;
    static QImage keepPicture(const QString &name);
    static QPointF middleOf(const View &view);

private:
    static void failToFind(const QString &text, Place place);
};

/// From now on each test that fails leaves a picture of that moment where QIRO_PICTURES names a folder.
void keepPicturesOfFailures();
