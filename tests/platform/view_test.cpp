#include "platform/Animation.h"
#include "platform/Button.h"
#include "platform/Label.h"
#include "platform/Screen.h"
#include "platform/ScrollView.h"
#include "platform/Window.h"
#include "tests/support/Person.h"

#include <gtest/gtest.h>

#include <QPainter>
#include <QQuickItem>
#include <QQuickWindow>
#include <QScreen>

TEST(View, ShowsOnceItIsNoLongerHiddenAndHasASize)
{
    const Person person;
    const auto window = make<Window>();
    window->makeKeyAndVisible();
    const auto label = window->add<Label>(QRectF(), "8");
    label->setTextColor(Qt::white);
    label->setHidden(true);
    person.wait(0.1);
    const QImage before = person.look();

    label->setHidden(false);
    label->setFrame({100, 100, 50, 20});
    person.wait(0.1);
    EXPECT_NE(person.look().copy(100, 100, 50, 20), before.copy(100, 100, 50, 20));
}

TEST(View, DrawsItsContentOverAGroundThatItGetsLaterAndHoweverLongItIs)
{
    const Person person({375, 667});
    const auto window = make<Window>();
    window->makeKeyAndVisible();
    QString text;
    for (int line = 0; line < 250; ++line)
        text += "中华\n";
    const auto label = window->add<Label>(QRectF(0, 0, 375, 0), text);
    label->setMaxLines(0);
    label->sizeToFit();
    label->setFrame({0, -3700, 375, label->height()});
    person.look();
    label->setBackgroundColor(Qt::white);
    const QImage seen = person.look("label-long");
    const auto isBlank = [&](const QRect &part) {
        QImage ground(part.size(), seen.format());
        ground.fill(Qt::white);
        return seen.copy(part) == ground;
    };
    EXPECT_TRUE(isBlank({40, 100, 100, 500}));
    for (int top = 0; top < 600; top += 50)
        EXPECT_FALSE(isBlank({0, top, 40, 50})) << top;
}

TEST(View, ShowsAGroundThatItGetsLaterWhereOnlyChangesAreDrawn)
{
    const Person person;
    const auto window = make<Window>();
    window->makeKeyAndVisible();
    const auto label = window->add<Label>(QRectF(100, 200, 50, 20), "8");
    person.wait(0.1);
    label->setBackgroundColor(Qt::red);
    person.wait(0.1);
    QQuickWindow &desktop = Screen::main().desktopWindow();
    const QImage shown = desktop.screen()->grabWindow(desktop.winId()).toImage(); // a picture would draw all anew
    EXPECT_EQ(shown.pixelColor(145, 215), QColor(Qt::red));
}

TEST(Buttons, TakeAsManyLinesAsTheirTitleNeeds)
{
    Button button({}, "0859-3112345转8001,0859-3112346转8002");
    const QSizeF whole = button.sizeThatFits({100, 1e6});
    EXPECT_GT(whole.width(), 200);
    button.setMaxLines(0);
    EXPECT_LE(button.sizeThatFits({100, 1e6}).width(), 100);
    EXPECT_GT(button.sizeThatFits({100, 1e6}).height(), 2 * whole.height());
}

TEST(View, MovesFromWhereItIsSeen)
{
    setAnimationsEnabled(true);
    const Person person;
    const auto window = make<Window>();
    window->makeKeyAndVisible();
    const auto view = window->add<View>(QRectF(0, 0, 10, 10));
    constexpr double slowly = 1000;
    animate(slowly, [&] {
        view->setTop(100); // of two changes the first must not jump
        view->setHeight(100);
    });
    person.wait(0.05);
    EXPECT_LT(view->item()->y(), 10);
    animate(slowly, [&] { view->setTop(200); });
    person.wait(0.05);
    EXPECT_LT(view->item()->y(), 10);
}

namespace {

/// Takes all input that Qt offers it, as a web page does.
class Greedy : public QQuickItem
{
public:
    using QQuickItem::QQuickItem;
    std::vector<int> events;

protected:
    bool event(QEvent *event) override
    {
        const auto type = event->type();
        const bool isInput = type == QEvent::KeyPress || type == QEvent::MouseButtonPress || type == QEvent::Wheel ||
                             type == QEvent::InputMethod;
        if (isInput)
            events.push_back(type);
        return isInput || QQuickItem::event(event);
    }
};

class GreedyView : public View
{
public:
    explicit GreedyView(const QRectF &frame) : View(frame), inner(new Greedy(item()))
    {
        inner->setSize(frame.size());
        inner->setAcceptedMouseButtons(Qt::AllButtons);
        inner->setActiveFocusOnTab(true);
        inner->setFlag(QQuickItem::ItemAcceptsInputMethod);
    }
    Greedy *const inner;

protected:
    bool hostsNativeItem() const override { return true; }
};

} // namespace

TEST(Screen, GivesNothingToWhatLiesBehindAnotherWindow)
{
    const Person person;
    const auto window = make<Window>();
    window->makeKeyAndVisible();
    const auto page = window->add<GreedyView>(window->bounds());
    person.wait(0.1); // until the desktop gives the app its keys
    const QPointF middle = Person::middleOf(*page);
    const auto useEverything = [&] {
        page->inner->events.clear();
        person.press(Qt::Key_Tab);
        person.press(Qt::Key_Return);
        person.type("text");
        person.tap(middle);
        person.clickOtherButton(middle);
        person.turnWheel(middle, 50);
        return page->inner->events;
    };
    const std::vector<int> everything{QEvent::KeyPress, QEvent::InputMethod, QEvent::MouseButtonPress,
                                      QEvent::MouseButtonPress, QEvent::Wheel};
    EXPECT_EQ(useEverything(), everything);
    const auto lock = make<Window>(20);
    lock->makeVisible();
    EXPECT_EQ(useEverything(), std::vector<int>());
    lock->hide();
    EXPECT_EQ(useEverything(), everything);
}

TEST(View, DrawsOfSomethingLongWhatIsNearTheScreen)
{
    struct Strip : View
    {
        Strip() : View({0, 0, 375, 500'000}) { setNeedsDisplay(); }
        void draw(QPainter &painter) override
        {
            ++drawn;
            painter.fillRect(QRectF(0, 400'000, 375, 1000), Qt::red);
        }
        int drawn = 0;
    };
    const Person person;
    const auto window = make<Window>();
    window->makeKeyAndVisible();
    const auto scroll = window->add<ScrollView>(window->bounds());
    const auto strip = scroll->add<Strip>();
    scroll->setContentSize(strip->frame().size());
    person.look();
    scroll->setContentOffset({0, 400'100});
    EXPECT_EQ(person.look().pixelColor(100, 300), QColor(Qt::red));
    EXPECT_LE(strip->drawn, 4);
    strip->removeFromSuperview();
    person.look();
}
