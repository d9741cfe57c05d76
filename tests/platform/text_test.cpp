#include "platform/Button.h"
#include "platform/NavigationController.h"
#include "platform/TextField.h"
#include "platform/TextView.h"
#include "platform/Window.h"
#include "tests/support/Person.h"

#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QInputMethodEvent>
#include <QQuickWindow>

#include "platform/Screen.h"

namespace {

class Form : public ViewController
{
public:
    std::shared_ptr<TextField> name, password;
    std::shared_ptr<TextView> words;

protected:
    void viewDidLoad() override
    {
        view()->setBackgroundColor(Qt::white);
        name = add<TextField>(QRectF(20, 80, 200, 44), "姓名");
        password = add<TextField>(QRectF(20, 140, 200, 44), "密码");
        words = add<TextView>(QRectF(20, 200, 200, 30), "反馈");
        words->setFont(systemFont(16));
    }
};

struct Text : testing::Test
{
    Person person;
    std::shared_ptr<Window> window = make<Window>();
    std::shared_ptr<Form> form = make<Form>();

    Text()
    {
        window->setRootViewController(form);
        window->makeKeyAndVisible();
    }
    ~Text() override { window->hide(); }

    /// What an input method shows while somebody still chooses the characters.
    void compose(const QString &letters) const
    {
        QInputMethodEvent event(letters, {});
        QCoreApplication::sendEvent(Screen::main().desktopWindow().focusObject(), &event);
    }
};

TEST_F(Text, IsTypedIntoTheFieldThatWasTapped)
{
    std::string story;
    form->name->onBegin([&] { story += "begin "; });
    form->name->onChange([&] { story += "change "; });
    form->name->onEnd([&] { story += "end "; });

    ASSERT_TRUE(person.tap("姓名"));
    person.type("张三");
    EXPECT_EQ(form->name->text(), "张三");
    person.tap("密码");
    person.type("secret");
    form->password->setSecure(true);
    person.type("1");
    EXPECT_EQ(form->password->text(), "secret1");
    EXPECT_EQ(story, "begin change end ");
    EXPECT_FALSE(person.sees("secret"));
    person.press(Qt::Key_Return);
    EXPECT_FALSE(form->password->isEditing());

    person.tap(*form->password);
    person.type("another");
    EXPECT_EQ(form->password->text(), "another");
}

TEST_F(Text, AsksTheVetoAboutEachEdit)
{
    QStringList edits;
    bool allowed = true;
    form->name->onEdit([&](const TextRange &range, const QString &replacement) {
        edits << QString("%1 %2,%3 %4").arg(form->name->text()).arg(range.start).arg(range.length).arg(replacement);
        return allowed;
    });
    form->name->setText("aab");
    EXPECT_TRUE(edits.isEmpty());

    person.tap(*form->name);
    person.press(Qt::Key_Home);
    person.type("a");
    EXPECT_EQ(edits.takeLast(), "aab 0,0 a");
    allowed = false;
    person.type("cd");
    EXPECT_EQ(edits.takeLast(), "aaab 1,0 cd");
    person.press(Qt::Key_Backspace);
    EXPECT_EQ(edits.takeLast(), "aaab 0,1 ");
    EXPECT_EQ(form->name->text(), "aaab");
    allowed = true;
    person.type("x");
    EXPECT_EQ(form->name->text(), "axaab");
}

TEST_F(Text, StopsTypingAtItsLimitButTakesALongerPaste)
{
    form->name->setTypingLimit(3);
    form->name->becomeFirstResponder();
    person.type("12");
    person.type("3");
    person.type("4");
    EXPECT_EQ(form->name->text(), "123");
    person.press(Qt::Key_Backspace);
    person.type("3456");
    EXPECT_EQ(form->name->text(), "123456");
    person.press(Qt::Key_A, Qt::ControlModifier);
    person.type("7");
    EXPECT_EQ(form->name->text(), "7") << "what was selected gives way";
    form->name->setLimitsPastes(true);
    person.type("890");
    EXPECT_EQ(form->name->text(), "7");
}

TEST_F(Text, JudgesACompositionOnlyOnceItIsCommitted)
{
    int asked = 0;
    form->name->onEdit([&](const TextRange &, const QString &) { return ++asked; });
    person.tap("姓名");
    compose("n");
    compose("ni hao");
    EXPECT_EQ(asked, 0);
    EXPECT_EQ(form->name->text(), "");
    person.look("composition");
    person.type("你好");
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(form->name->text(), "你好");
}

TEST_F(Text, LetsACompositionReplaceWhatIsSelected)
{
    form->name->setText("玄武");
    form->name->becomeFirstResponder();
    person.press(Qt::Key_A, Qt::ControlModifier);
    compose("g");
    EXPECT_EQ(form->name->text(), "");
    EXPECT_EQ(Screen::main().desktopWindow().focusObject()->property("preeditText"), "g");
}

TEST_F(Text, MakesCapitalsOfKeysButNotOfPastes)
{
    form->name->setCapitals(Capitals::AllCharacters);
    form->name->becomeFirstResponder();
    person.type("a");
    person.type("b1");
    EXPECT_EQ(form->name->text(), "Ab1");
}

TEST_F(Text, IsClearedByTheCross)
{
    form->name->setClearButton(true);
    form->name->setText("京A12345");
    int changes = 0;
    form->name->onChange([&] { ++changes; });
    const QPointF cross = Person::middleOf(*form->name) + QPointF(88, 0);
    person.tap(cross); // not there yet: it only puts the cursor into the field
    EXPECT_EQ(form->name->text(), "京A12345");
    person.look("clear");
    person.tap(cross);
    EXPECT_EQ(form->name->text(), "");
    EXPECT_TRUE(form->name->isEditing());
    EXPECT_EQ(changes, 1);
}

TEST_F(Text, GrowsWithItsLines)
{
    const auto wanted = [this] { return form->words->sizeThatFits({200, 1e6}).height(); };
    EXPECT_LE(wanted(), 30);
    form->words->onChange([&] { form->words->setHeight(wanted()); });
    person.tap("反馈");
    person.type("一二三四五六七八九十一二三四五六七八九十");
    EXPECT_GT(form->words->height(), 45);
    person.look("grown");

    form->words->onEdit([this](const TextRange &, const QString &replacement) {
        if (replacement == "\n")
            form->endEditing();
        return true;
    });
    person.press(Qt::Key_Return);
    EXPECT_FALSE(form->words->isEditing());
    EXPECT_TRUE(form->words->text().endsWith('\n'));
}

TEST_F(Text, MayCloseItsScreenFromItsOwnCalls)
{
    const auto navigation = make<NavigationController>(make<ViewController>());
    window->setRootViewController(navigation);
    const auto closing = [&](auto arrange) {
        std::weak_ptr<Form> weak;
        {
            const auto next = make<Form>();
            weak = next;
            navigation->push(next, false);
            arrange(*next, [navigation = navigation.get()] { navigation->pop(false); });
            next->name->becomeFirstResponder();
        }
        person.type("x");
        person.press(Qt::Key_Return);
        person.wait(0.01);
        return weak.expired();
    };
    EXPECT_TRUE(closing([](Form &next, auto pop) { next.name->onChange(pop); }));
    EXPECT_TRUE(closing([](Form &next, auto pop) { next.name->onReturn(pop); }));
    EXPECT_TRUE(closing([](Form &next, auto pop) { next.name->onEnd(pop); }));
    EXPECT_TRUE(closing([](Form &next, auto pop) {
        next.name->onEdit([pop](const TextRange &, const QString &) {
            pop();
            return false;
        });
    }));
}

} // namespace
