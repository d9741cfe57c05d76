// Every control in each of its states, as a person sees and uses it on three phones.
#include "platform/ActionSheet.h"
#include "platform/Button.h"
#include "platform/DatePicker.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/NavigationController.h"
#include "platform/PageControl.h"
#include "platform/Spinner.h"
#include "platform/Switch.h"
#include "platform/TextField.h"
#include "platform/TextView.h"
#include "platform/Wheel.h"
#include "platform/Window.h"
#include "tests/support/Person.h"

#include <gtest/gtest.h>

#include <QPainter>

namespace {

const QColor blue(0x42, 0x6b, 0xf2), grey(0xf0, 0xf0, 0xf0);
const QString poem = "床前明月光，疑是地上霜。举头望明月，低头思故乡。";

/// Stacks examples from the top, each as wide as the phone allows.
class Page : public ViewController
{
protected:
    void viewDidLoad() override { view()->setBackgroundColor(grey); }

    template<class T, class... Arguments>
    std::shared_ptr<T> example(qreal height, Arguments &&...arguments)
    {
        auto view =
            add<T>(QRectF(15, next_, this->view()->width() - 30, height), std::forward<Arguments>(arguments)...);
        next_ += height + 8;
        return view;
    }

private:
    qreal next_ = 10;
};

class Texts : public Page
{
protected:
    void viewDidLoad() override
    {
        Page::viewDidLoad();
        setTitle("文字");
        example<Label>(24, "一行：" + poem);
        example<Label>(66, "多行：" + poem + poem + poem)->setMaxLines(0);
        example<Label>(24, "缩小到合适：" + poem)->setMinimumScale(0.3);
        const auto boxed = example<Label>(50, "顶部对齐，有边距");
        boxed->setAlignsTop(true);
        boxed->setInsets({10, 5, 10, 5});
        boxed->setBorder(1, blue);
        boxed->setCornerRadius(5);
        const auto mixed = example<Label>(30);
        mixed->setRuns({{"累计 "}, {.text = "3", .color = Qt::red, .size = 24, .bold = true}, {" 分"}});
        mixed->setAlignment(Qt::AlignHCenter);
        const auto underlined = example<Label>(24, "0371-58858");
        underlined->setUnderlined(true);
        underlined->setAlignment(Qt::AlignRight);
    }
};

class Pictures : public Page
{
protected:
    void viewDidLoad() override
    {
        Page::viewDidLoad();
        setTitle("图片");
        QImage photo(300, 150, QImage::Format_RGB32);
        photo.fill(blue);
        QPainter painter(&photo);
        painter.setBrush(Qt::yellow);
        painter.drawEllipse(75, 0, 150, 150);
        painter.end();
        for (const ContentMode mode :
             {ContentMode::Fill, ContentMode::AspectFit, ContentMode::AspectFill, ContentMode::Center}) {
            const auto picture = example<ImageView>(80, photo);
            picture->setContentMode(mode);
            picture->setClipsToBounds(true);
            picture->setBackgroundColor(Qt::white);
        }
        const auto round = example<ImageView>(80, photo);
        round->setWidth(80);
        round->setContentMode(ContentMode::AspectFill);
        round->setCornerRadius(40);
        round->setClipsToBounds(true);
        round->setBorder(2, Qt::white);
    }
};

class Buttons : public Page
{
public:
    int taps = 0;
    std::shared_ptr<Button> plain;

protected:
    void viewDidLoad() override
    {
        Page::viewDidLoad();
        setTitle("按钮");
        plain = filled("确定");
        plain->onTap([this] { ++taps; });
        filled("不可用")->setEnabled(false);
        const auto chosen = filled("未选中");
        chosen->setTitle("已选中", ControlState::Selected);
        chosen->onTap([button = chosen.get()] { button->setSelected(!button->isSelected()); });
        const Image arrow = Image::named("navc_back");
        for (const ImagePlace place : {ImagePlace::Left, ImagePlace::Right, ImagePlace::Top}) {
            const auto pictured = filled("图片");
            pictured->setHeight(place == ImagePlace::Top ? 60 : 44);
            pictured->setImage(arrow);
            pictured->setImagePlace(place);
        }
    }

private:
    std::shared_ptr<Button> filled(const QString &title)
    {
        auto button = example<Button>(44, title);
        button->setBackgroundColor(blue);
        button->setCornerRadius(5);
        return button;
    }
};

class Fields : public Page
{
public:
    std::shared_ptr<TextField> plate, password, search;
    std::shared_ptr<TextView> words;

protected:
    void viewDidLoad() override
    {
        Page::viewDidLoad();
        setTitle("输入");
        plate = field("请输入车牌号码");
        plate->setCapitals(Capitals::AllCharacters);
        plate->setClearButton(true);
        password = field("请输入登录密码");
        password->setSecure(true);
        password->setClearButton(true);
        password->setLeftView(make<Label>(QRectF(0, 0, 60, 44), "密码"));
        password->setRightView(make<Switch>());
        password->setTextInsets({0, 0, 8, 0});
        search = field("搜索单位名称");
        search->setHeight(30);
        search->setFont(systemFont(14));
        search->setCornerRadius(15);
        search->setBorder(1, blue);
        search->setRightView(make<Button>(QRectF(0, 0, 40, 30)), {-10, 0});
        search->setReturnKey(ReturnKey::Search);
        field("不可编辑")->setEnabled(false);
        words = example<TextView>(60, "请输入反馈内容");
        words->setBackgroundColor(Qt::white);
    }

private:
    std::shared_ptr<TextField> field(const QString &placeholder)
    {
        auto field = example<TextField>(44, placeholder);
        field->setBackgroundColor(Qt::white);
        field->setTextInsets({8, 0, 8, 0});
        return field;
    }
};

class Choices : public Page
{
public:
    std::shared_ptr<Switch> on, off;
    std::shared_ptr<DatePicker> date;

protected:
    void viewDidLoad() override
    {
        Page::viewDidLoad();
        setTitle("选择");
        example<View>(30); // the room for these four
        on = add<Switch>(QPointF(15, 10), true);
        off = add<Switch>(QPointF(85, 10));
        add<Switch>(QPointF(155, 10), true)->setEnabled(false);
        add<Spinner>(QRectF(240, 10, 30, 30), blue);
        const auto dots = example<PageControl>(20, 5);
        dots->setColors(Qt::white, blue);
        dots->setCurrent(2);
        date = example<DatePicker>(180, QDate(2024, 1, 31));
        date->setBackgroundColor(Qt::white);
        date->setLimits(QDate(2020, 3, 10), QDate(2024, 12, 20));
    }
};

struct Gallery : testing::TestWithParam<int>
{
    const QMap<int, QSize> phones{{320, {320, 568}}, {375, {375, 667}}, {414, {414, 736}}};
    Person person{phones[GetParam()]};
    std::shared_ptr<Window> window = make<Window>();

    ~Gallery() override { window->hide(); }

    template<class Screen>
    std::shared_ptr<Screen> open()
    {
        auto screen = make<Screen>();
        window->setRootViewController(make<NavigationController>(screen));
        window->makeKeyAndVisible();
        return screen;
    }
    void look(const QString &name) const { person.look(name + "-" + QString::number(GetParam())); }
};

INSTANTIATE_TEST_SUITE_P(Phones, Gallery, testing::Values(320, 375, 414), testing::PrintToStringParamName());

TEST_P(Gallery, ShowsTexts)
{
    open<Texts>();
    EXPECT_TRUE(person.sees("累计 3 分"));
    look("texts");
}

TEST_P(Gallery, ShowsPictures)
{
    open<Pictures>();
    look("pictures");
}

TEST_P(Gallery, ShowsButtons)
{
    const auto screen = open<Buttons>();
    person.tap("确定");
    EXPECT_EQ(screen->taps, 1);
    person.tap("未选中");
    EXPECT_TRUE(person.sees("已选中"));
    look("buttons");
}

TEST_P(Gallery, ShowsFields)
{
    const auto screen = open<Fields>();
    look("fields-empty");
    person.tap("不可编辑");
    person.type("x");
    EXPECT_TRUE(person.sees("不可编辑"));
    person.tap("请输入车牌号码");
    person.type("a");
    person.type("12345");
    EXPECT_EQ(screen->plate->text(), "A12345");
    screen->search->setText("车管所");
    screen->words->setText(poem + poem + poem + poem);
    person.tap("请输入登录密码");
    person.type("secret");
    look("fields-filled");
}

TEST_P(Gallery, ShowsChoices)
{
    const auto screen = open<Choices>();
    bool reported = false;
    screen->off->onChange([&](bool on) { reported = on; });
    person.tap(*screen->off);
    EXPECT_TRUE(reported);

    // One row down on the month wheel: February has no 31st.
    const QPointF month = Person::middleOf(*screen->date) + QPointF(screen->date->width() / 20, 0);
    person.tap(month + QPointF(0, 36));
    EXPECT_EQ(screen->date->date(), QDate(2024, 2, 29));
    look("choices");
    // The wheels turn back from a day that is too late.
    screen->date->setDate(QDate(2024, 12, 19));
    const QPointF day = month + QPointF(screen->date->width() * 0.3, 0);
    person.drag(day, day - QPointF(0, 80));
    EXPECT_EQ(screen->date->date(), QDate(2024, 12, 20));
}

TEST_P(Gallery, ShowsAnActionSheet)
{
    open<Texts>();
    QList<int> chosen;
    const auto ask = [&] {
        return ActionSheet::show("请选择照片来源", {"拍照", "从相册选择"}, [&](int row) { chosen << row; });
    };
    ask();
    look("sheet");
    person.tap("从相册选择");
    EXPECT_TRUE(person.waitUntilGone("取消"));
    ask();
    person.tap("取消");
    EXPECT_TRUE(person.waitUntilGone("取消"));
    ask();
    person.tap(QPointF(50, 50));
    EXPECT_TRUE(person.waitUntilGone("取消"));
    ask();
    person.tap("请选择照片来源");
    EXPECT_TRUE(person.sees("取消"));
    person.press(Qt::Key_Back);
    EXPECT_TRUE(person.waitUntilGone("取消"));
    EXPECT_EQ(chosen, QList<int>{1});
}

} // namespace
