#include "platform/Label.h"
#include "platform/Window.h"
#include "tests/support/Person.h"

#include <gtest/gtest.h>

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
