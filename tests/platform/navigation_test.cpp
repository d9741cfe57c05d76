#include "platform/Animation.h"
#include "platform/Button.h"
#include "platform/Label.h"
#include "platform/NavigationController.h"
#include "platform/Screen.h"
#include "platform/TextField.h"
#include "platform/Window.h"
#include "tests/support/Person.h"

#include <gtest/gtest.h>

#include <QQuickItem>
#include <QQuickWindow>
#include <qtestsupport_gui.h>

namespace {

class Page : public ViewController
{
public:
    explicit Page(int number) : number_(number) {}

protected:
    void viewDidLoad() override
    {
        setTitle(QString("第%1页").arg(number_));
        const auto next = add<Button>(QRectF(20, 40, 200, 44), "下一步");
        next->setBackgroundColor(QColor(0xef, 0x53, 0x50));
        next->setCornerRadius(5);
        next->onTap([this] { navigationController()->push(make<Page>(number_ + 1)); });
        const auto close = add<Button>(QRectF(20, 100, 200, 44), "关闭");
        close->setTitleColor(Qt::black);
        close->onTap([this] { navigationController()->pop(); });
    }

private:
    int number_;
};

/// As a touch screen reports it, with the times of this moment.
void tapTwiceWithFinger(const QPoint &point)
{
    const std::unique_ptr<QPointingDevice> screen(QTest::createTouchDevice());
    QQuickWindow &glass = Screen::main().desktopWindow();
    for (const auto state : {QEventPoint::Pressed, QEventPoint::Released, QEventPoint::Pressed, QEventPoint::Released})
        qt_handleTouchEventv2(&glass, screen.get(), {{0, state, point, glass.mapToGlobal(point)}});
    QCoreApplication::processEvents();
}

/// Keeps every key, as a web page does once it has been touched.
class KeyKeeper : public QQuickItem
{
protected:
    void keyPressEvent(QKeyEvent *event) override { event->accept(); }
};

TEST(Navigation, OnlyTheNewestQuestionOfAnOpenScreenIsAnswered)
{
    const auto navigation = make<NavigationController>(make<Page>(1));
    const auto screen = make<Page>(2);
    navigation->push(screen, false);
    Newest place, page;
    QStringList shown;
    const auto ask = [&](Newest &questions, const QString &name) {
        return screen->whileNewest(questions, [&shown, name](const QString &answer) { shown << name + answer; });
    };
    auto first = ask(place, "first"), second = ask(place, "second"), other = ask(page, "other");
    second("1");
    first("2");
    other("3");
    second("4");
    EXPECT_EQ(shown, QStringList({"second1", "other3", "second4"}));
    place.drop();
    second("5");
    navigation->pop(false);
    other("6");
    EXPECT_EQ(shown.size(), 3);
}

TEST(Navigation, PushesAndComesBackByButtonSwipeAndFromInsideItsOwnScreen)
{
    const Person person;
    const auto window = make<Window>();
    const auto navigation = make<NavigationController>(make<Page>(1));
    window->setRootViewController(navigation);
    window->makeKeyAndVisible();
    ASSERT_TRUE(person.waitFor("第1页"));

    ASSERT_TRUE(person.tap("下一步"));
    ASSERT_TRUE(person.waitFor("第2页"));
    person.tap(QPointF(20, 42));
    ASSERT_TRUE(person.waitFor("第1页"));

    person.tap("下一步");
    person.waitFor("第2页");
    const std::weak_ptr<ViewController> second = navigation->viewControllers().back();
    person.look("navigation");
    person.tap("关闭");
    ASSERT_TRUE(person.waitFor("第1页"));
    EXPECT_TRUE(second.expired());

    person.doubleTap(Person::middleOf(*person.find("下一步")));
    EXPECT_EQ(navigation->viewControllers().size(), 2) << "a double tap opens one screen";
    person.waitFor("第2页");
    tapTwiceWithFinger({100, 110});
    EXPECT_EQ(navigation->viewControllers().size(), 3);
    navigation->pop();
    person.drag({5, 300}, {300, 310});
    EXPECT_TRUE(person.waitFor("第1页"));

    person.tap("下一步");
    person.waitFor("第2页");
    KeyKeeper keeper;
    keeper.setParentItem(navigation->viewControllers().back()->view()->item());
    const auto field = navigation->viewControllers().back()->add<TextField>(QRectF(20, 300, 200, 40));
    person.tap(*field);
    person.press(Qt::Key_Back);
    EXPECT_FALSE(field->isEditing());
    ASSERT_EQ(navigation->viewControllers().size(), 2) << "what was typed would be gone";
    keeper.forceActiveFocus();
    person.press(Qt::Key_Back);
    ASSERT_TRUE(person.waitFor("第1页"));
    EXPECT_EQ(navigation->viewControllers().size(), 1);

    setAnimationsEnabled(true);
    person.tap("下一步");
    person.tap(QPointF(100, 130)); // the same button, already on its way out
    EXPECT_EQ(navigation->viewControllers().size(), 2);
}

} // namespace
