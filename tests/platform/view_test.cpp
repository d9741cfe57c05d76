#include "platform/Animation.h"
#include "platform/Label.h"
#include "platform/Window.h"
#include "tests/support/Person.h"

#include <gtest/gtest.h>

#include <QQuickItem>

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
    const Person person;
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
