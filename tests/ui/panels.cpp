#include "platform/Animation.h"
#include "platform/Button.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "platform/OpenUrl.h"
#include "platform/Screen.h"
#include "platform/Window.h"
#include "tests/support/Person.h"
#include "tests/support/Phones.h"
#include "ui/Alert.h"
#include "ui/BaseViewController.h"
#include "ui/CalendarView.h"
#include "ui/CarCodes.h"
#include "ui/FilterViewController.h"
#include "ui/Panel.h"
#include "ui/PhoneMenu.h"
#include "ui/PhotoMenu.h"
#include "ui/PopTimeSelectView.h"
#include "ui/Toast.h"
#include "ui/UIPopoverListView.h"
#include "ui/UIPresentModalViewController.h"
#include "ui/UIProvinceKeyboard.h"

namespace {

const QString longText =
    "由于数据传输延迟等原因，您通过其他渠道处理的违法记分不能及时累计，请确定在本平台处理违法后未满12分，"
    "否则您需要承担按规定参加满分学习、考试及其他法律后果。";

class Page : public BaseViewController
{
public:
    explicit Page(const QString &name, bool begins = false) : begins_(begins) { setTitle(name); }
    bool beginsBusinesses() const override { return begins_; }

protected:
    void viewDidLoad() override
    {
        const auto button = add<Button>(QRectF(20, 20, 200, 44), "屏幕上的按钮", [this] { ++taps; });
        button->setTitleColor(Qt::black);
    }

public:
    int taps = 0;

private:
    bool begins_;
};

class Panels : public testing::TestWithParam<QSize>
{
protected:
    Panels()
    {
        window->setRootViewController(navigation);
        window->makeKeyAndVisible();
        person.waitFor("首页");
    }
    ~Panels() override { window->hide(); }

    void look(const QString &name) const { person.look(QString("panels_%1_%2").arg(name).arg(GetParam().width())); }
    bool onlyTheApp() const
    {
        return person.waitUntil([] { return Screen::main().windows().size() == 1; });
    }

    const Person person{GetParam()};
    const std::shared_ptr<Page> home = make<Page>("首页");
    const std::shared_ptr<NavigationController> navigation = make<NavigationController>(home);
    const std::shared_ptr<Window> window = make<Window>();
};

INSTANTIATE_TEST_SUITE_P(Phones, Panels, everyPhone, nameOfPhone);

TEST_P(Panels, AlertsShowTextsOfEveryLength)
{
    struct Case
    {
        QString name, text;
        QStringList buttons;
    };
    const Case cases[] = {{"short", "确认删除该地址?", {"取消", "确定"}},
                          {"empty", "", {"确定"}},
                          {"long", longText, {"取消", "去交警大队处理"}},
                          {"huge", longText.repeated(30), {"取消", "这是一个特别长的按钮标题", "确定"}}};
    for (const auto &[name, text, buttons] : cases) {
        int pressed = -1;
        showAlert({.text = text, .buttons = buttons, .answer = [&](int index) { pressed = index; }});
        ASSERT_TRUE(person.waitFor(tipTitle));
        look("alert_" + name);
        person.tap(QPointF(3, 300));
        EXPECT_TRUE(person.sees(tipTitle)) << "a tap beside an alert answers nothing";
        ASSERT_TRUE(person.tap(buttons.last()));
        EXPECT_EQ(pressed, buttons.size() - 1);
        EXPECT_TRUE(onlyTheApp());
    }
    systemAlert("该证件照片尚未上传");
    look("alert_system");
    person.tap("确定");
    EXPECT_TRUE(onlyTheApp());
}

TEST_P(Panels, TheBackKeyTakesTheWayOutOfAnAlert)
{
    for (const QStringList &buttons : {QStringList{"取消", "确定"}, QStringList{"确定"}}) {
        QList<int> pressed;
        showAlert({.text = "确认删除该地址?", .buttons = buttons, .answer = [&](int index) { pressed += index; }});
        ASSERT_TRUE(person.waitFor(tipTitle));
        person.press(Qt::Key_Escape);
        person.press(Qt::Key_Escape);
        EXPECT_TRUE(onlyTheApp());
        EXPECT_EQ(pressed, QList<int>{0});
    }
    showAlert({.text = "你有1条新罚单", .buttons = {"查看"}});
    ASSERT_TRUE(person.waitFor(tipTitle));
    person.press(Qt::Key_Escape);
    EXPECT_TRUE(person.sees(tipTitle)) << "there is only one way on";
    person.tap("查看");
    EXPECT_TRUE(onlyTheApp());
}

TEST_P(Panels, AScreenWaitsForEveryRequestAndTakesTapsAgain)
{
    const QString button = "屏幕上的按钮";
    makeToastActivity(*home->view(), "加载中...");
    makeToastActivity(*home->view(), "提交中...");
    hideToastActivity(*home->view());
    home->add<View>(); // as a screen does that asks while it is still being built
    look("activity");
    EXPECT_EQ(home->view()->subviews().back().get(), person.find("加载中...")->superview());
    person.tap(button);
    EXPECT_EQ(home->taps, 0) << "one request is still under way";
    hideToastActivity(*home->view());
    person.tap(button);
    EXPECT_EQ(home->taps, 1);

    // The earlier message may still be fading away.
    makeToastActivity(*home->view(), "获取中...");
    EXPECT_TRUE(person.waitUntilGone("加载中..."));
    EXPECT_TRUE(person.sees("获取中..."));
    person.tap(button);
    EXPECT_EQ(home->taps, 1);
    hideToastActivity(*home->view());
    hideToastActivity(*home->view());
    person.tap(button);
    EXPECT_EQ(home->taps, 2);
}

TEST_P(Panels, ListsOpenAtTheCurrentRowAndReportTheTappedOne)
{
    int chosen = -1;
    const auto choose = [&](int row) { chosen = row; };
    chooseFrom("号牌种类", carcodeValues(), carcodeValues()[20], choose);
    look("list");
    EXPECT_TRUE(person.sees(carcodeValues()[20]));
    person.tap(carcodeValues()[21]);
    EXPECT_EQ(chosen, 21);
    EXPECT_TRUE(onlyTheApp());

    chooseFrom("取件方式", {"邮寄", longText}, "邮寄", choose);
    look("list_long");
    person.tap(QPointF(5, 60));
    EXPECT_EQ(chosen, 21) << "a tap outside chooses nothing";
    EXPECT_TRUE(onlyTheApp());

    chooseFrom("没有内容", {}, {}, choose);
    NotificationCenter::shared().post("kHideModalNotification");
    EXPECT_TRUE(onlyTheApp());
}

TEST_P(Panels, ProvinceKeyboardReportsItsKey)
{
    QString character;
    const auto choose = [&](const QString &key) { character = key; };
    chooseProvince(choose);
    look("provinces");
    person.tap("苏");
    EXPECT_EQ(character, "苏");
    EXPECT_TRUE(onlyTheApp());
    chooseProvince(choose);
    person.tap("取消");
    EXPECT_EQ(character, "苏");
    EXPECT_TRUE(onlyTheApp());
}

TEST_P(Panels, DatesStayWithinTheirLimits)
{
    QDate date;
    const auto choose = [&](const QDate &day) { date = day; };
    chooseDate({.earliest = {2024, 2, 10}, .latest = {2024, 3, 5}, .date = {2030, 1, 1}}, choose);
    look("date");
    person.tap("取消");
    EXPECT_FALSE(date.isValid());
    EXPECT_TRUE(onlyTheApp());
    chooseDate({.earliest = {2024, 2, 10}, .latest = {2024, 3, 5}, .date = {2030, 1, 1}}, choose);
    person.tap("确定");
    EXPECT_EQ(date, QDate(2024, 3, 5));
    EXPECT_TRUE(onlyTheApp());
}

TEST_P(Panels, OneModalAtATimeFitsTheScreen)
{
    showWithContentView(make<ImageView>(QRectF(0, 0, 263, 183), Image::named("news_banner")));
    look("modal");
    showWithContentView(make<ImageView>(QRectF(0, 0, 900, 700), Image::named("news_banner")));
    EXPECT_TRUE(person.waitUntil([] { return Screen::main().windows().size() == 2; }));
    look("modal_huge");
    person.tap(QPointF(5, 60));
    EXPECT_TRUE(onlyTheApp());
}

TEST_P(Panels, FilterHasScreensOfItsOwn)
{
    auto &filter = FilterViewController::sharedFilterController();
    const auto content = make<Page>("筛选");
    filter.presentWithContentViewController(content);
    filter.presentWithContentViewController(make<Page>("第二个"));
    content->navigationController()->push(make<Page>("选择省份"));
    ASSERT_TRUE(person.waitFor("选择省份"));
    look("filter");
    person.press(Qt::Key_Escape);
    ASSERT_TRUE(person.waitFor("筛选"));
    NotificationCenter::shared().post("kHideImageViewController");
    person.wait(0.4);
    EXPECT_TRUE(person.sees("筛选")) << "what was chosen there is still there after a look at another app";
    person.tap(QPointF(25, 300));
    EXPECT_TRUE(onlyTheApp());

    filter.presentWithContentViewController(make<Page>("再次筛选"));
    ASSERT_TRUE(person.waitFor("再次筛选"));
    filter.dismissAnimated();
    EXPECT_TRUE(onlyTheApp());
}

TEST_P(Panels, SeveralPhoneNumbersAreAskedAbout)
{
    QStringList called;
    redirectUrls([&](const QString &address) { called << address; });
    callOneOf({});
    callOneOf({"0551-12345678"});
    EXPECT_EQ(called, QStringList("telprompt://0551-12345678"));
    callOneOf({"0551-12345678", "13800000000"});
    look("phones");
    person.tap("13800000000");
    EXPECT_EQ(called.last(), "telprompt://13800000000");

    QStringList many;
    for (int i = 10; i < 35; ++i)
        many << QString("0551-123456%1").arg(i);
    callOneOf(many);
    person.wait(0.4);
    look("many_phones");
    person.turnWheel({100, 300}, -3000);
    person.tap(many.last());
    EXPECT_EQ(called.last(), "telprompt://" + many.last());
    redirectUrls({});
}

TEST_P(Panels, PhotosComeFromTheCameraOrTheLibrary)
{
    QTemporaryDir folder;
    const QString file = folder.filePath("photo.png");
    Image::named("news_banner").pixels().save(file);
    qputenv("QIRO_PHOTOS", folder.path().toUtf8());
    qputenv("QIRO_CAMERA", "");
    QImage photo;
    const auto choose = [&] { choosePhoto({}, [&](const QImage &chosen) { photo = chosen; }); };
    choose();
    look("photo");
    person.tap("拍照");
    EXPECT_TRUE(person.sees("设备不支持拍照"));

    qputenv("QIRO_CAMERA", file.toUtf8());
    for (const char *source : {"拍照", "从相册选择"}) {
        choose();
        person.tap(source);
        ASSERT_TRUE(person.waitUntil([&] { return navigation->presented() != nullptr; }));
        NotificationCenter::shared().post("kHideImageViewController");
        EXPECT_TRUE(person.waitUntil([&] { return !navigation->presented(); })) << source;
    }
    choose();
    person.tap("拍照");
    person.tap(QPointF(person.look().width() / 2.0, person.look().height() - 48));
    EXPECT_FALSE(photo.isNull());
}

TEST_P(Panels, CalendarOffersTheUsableDays)
{
    const QList<QDate> span{{2024, 2, 7}, {2024, 2, 26}};
    const qreal width = home->view()->width();
    EXPECT_EQ(CalendarView::heightByDateArray({}, width), 0);
    const auto calendar =
        home->add<CalendarView>(QRectF(0, 100, width, CalendarView::heightByDateArray(span, width)), span);
    calendar->setUsableByArr({{2024, 2, 7}, {2024, 2, 8}, {2024, 2, 20}, {2024, 2, 26}});
    QStringList taps;
    calendar->onTappedOnDate(
        [&](const QDate &day, bool selected) { taps << QString("%1%2").arg(selected ? "+" : "-").arg(day.day()); });
    for (const char *day : {"8", "9", "20", "20", "26"})
        person.tap(day);
    look("calendar");
    EXPECT_EQ(taps, QStringList({"+8", "+20", "-20", "+26"}));
    EXPECT_FALSE(person.sees("27"));
}

TEST_P(Panels, TheHallButtonAsksAndReturnsToWhereBusinessesBegin)
{
    for (const bool second : {true, false}) {
        navigation->push(make<Page>("第二屏", second));
        const auto last = make<Page>("资料填写");
        last->setBackToHome(true);
        navigation->push(last);
        ASSERT_TRUE(person.waitFor("资料填写"));
        person.tap(QPointF(person.look().width() - 22, 42));
        ASSERT_TRUE(person.waitFor("是否返回主业务？"));
        look("hall");
        person.tap("确定");
        EXPECT_TRUE(person.waitFor(second ? "第二屏" : "首页"));
        EXPECT_TRUE(onlyTheApp());
        navigation->popToRoot();
    }
}

TEST_P(Panels, AnswersMayOpenAlertsAndLeaveTheScreen)
{
    const auto screen = make<Page>("要离开的屏幕");
    const std::weak_ptr<View> seen = screen->view();
    navigation->push(screen);
    int answers = 0;
    // One that stays, one on top of it, and an answer that leaves the screen and asks again.
    showAlert({.text = "第一个", .answer = screen->whileOpen([&](int) { return ++answers > 1; })});
    confirm("第二个", [&] {
        navigation->pop();
        confirm("第三个", [] {});
    });
    look("two_alerts");
    person.tap("确定");
    ASSERT_TRUE(person.waitFor("第三个"));
    person.tap("取消");
    ASSERT_TRUE(person.waitUntilGone("第三个"));
    person.tap("确定");
    EXPECT_EQ(answers, 0) << "the screen that asked has been left";
    EXPECT_TRUE(onlyTheApp());
    person.tap("屏幕上的按钮");
    EXPECT_EQ(home->taps, 1);
}

TEST_P(Panels, AnAnswerMayKeepItsAlert)
{
    int answers = 0;
    const auto content = make<Label>(QRectF(0, 0, 260, 90), "请选择场次");
    showAlert(
        {.title = "场次选择", .content = content, .answer = home->whileOpen([&](int) { return ++answers == 2; })});
    person.tap("确定");
    ASSERT_TRUE(person.sees("请选择场次"));
    person.tap("确定");
    EXPECT_TRUE(onlyTheApp());
    EXPECT_EQ(answers, 2);
}

TEST_P(Panels, MovementsMayBeCutShort)
{
    setAnimationsEnabled(true);
    for (const double seconds : {0.0, 0.1, 0.4}) {
        auto &filter = FilterViewController::sharedFilterController();
        filter.presentWithContentViewController(make<Page>("筛选"));
        confirm("第一个", [&] { filter.dismissAnimated(); });
        person.wait(seconds);
        ASSERT_TRUE(person.tap("确定"));
        EXPECT_TRUE(onlyTheApp());
    }
    setAnimationsEnabled(false);
}

} // namespace
