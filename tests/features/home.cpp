#include "features/home/home.h"
#include "core/HTTPClientManager.h"
#include "core/MessageDBManager.h"
#include "features/binding/binding.h"
#include "features/home/HotMessageManager.h"
#include "features/regions/LocalCitySelection.h"
#include "features/regions/regions.h"
#include "platform/IconBadge.h"
#include "platform/Image.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "platform/Screen.h"
#include "platform/TabBarController.h"
#include "platform/WebView.h"
#include "platform/Window.h"
#include "sandbox/World.h"
#include "tests/support/Person.h"
#include "tests/support/PlatformTest.h"
#include "tests/support/QuietFrame.h"
#include "ui/Toast.h"

namespace {

const QString summaryPath = "/userinfo/appindex", topNewsPath = "/sysquery/topHotnews", newsPath = "/sysquery/hotnews";
const QString firstNews = "晚霞里的长江大桥", noNews = "畅途58858车驾生活好帮手";

struct Home : PlatformTest
{
    QuietFrame frame;
    std::shared_ptr<Window> window;
    std::shared_ptr<ViewController> homepage;
    const std::shared_ptr<int> listener = std::make_shared<int>();
    int changes = 0; // of vehicles and licence, as told to the other screens

    Home()
    {
        NotificationCenter::shared().observe(listener, "CarOrDriverChanged", [this](auto &) { ++changes; });
    }
    ~Home() override
    {
        HTTPClientManager::shared().setNetOnLine(true);
        SecurityAuth::shared().resetUserState();
        if (window)
            window->hide();
    }

    void open()
    {
        if (window)
            window->hide();
        window = make<Window>(); // as large as the phone is now
        homepage = makeHomepageViewController();
        const auto tab = [](const QString &title, const QString &image, const auto &root) {
            return Tab{make<NavigationController>(root), title, Image::named(image), Image::named(image + "_select")};
        };
        window->setRootViewController(make<TabBarController>(std::vector{
            tab("首页", "home", homepage), tab("指南", "directory", make<ViewController>()),
            tab("推荐", "hot", makeHotMessageViewController()), tab("我的", "user", make<ViewController>())}));
        window->makeKeyAndVisible();
        reloadHomepage(*homepage);
    }

    void enterAs(const QString &who)
    {
        ASSERT_TRUE(signIn(who, password).ok());
        open();
        ASSERT_TRUE(waitUntil([&] { return changes >= 2; }));
    }

    void enterAsGuest()
    {
        LocalCitySelection::choose("南京市", "苏A", platform->provinceUrl());
        open();
    }

    static PushMessageEntity message(const QString &number)
    {
        return {.msgServerID = number, .title = "检验预约", .servicetype = "1002", .createtime = "2024-03-05 09:30"};
    }
};

} // namespace

TEST_F(Home, ShowsWhatTheUserHas)
{
    const Person person;
    MessageDBManager::sharedInstance().insertSingleMessageDataByEty(message("1"));
    enterAs(user);
    EXPECT_TRUE(person.waitFor(firstNews));
    for (const auto number : {"4", "3", "7", "1"}) // vehicles, points, violations, messages
        EXPECT_TRUE(person.reads(number)) << number;
    EXPECT_EQ(iconBadge(), 1);

    const SecurityAuth &session = SecurityAuth::shared();
    EXPECT_EQ(session.currentCarArray.size(), 4);
    EXPECT_TRUE(session.driverFlag);
    EXPECT_EQ(session.driverData->qmhz, 1);
    EXPECT_EQ(session.driverData->jzsy, 0);

    const int before = platform->count(summaryPath);
    NotificationCenter::shared().post("kReloadHomeData");
    EXPECT_TRUE(person.waitUntil([&] { return changes == 3; }));
    person.drag({200, 400}, {200, 620});
    EXPECT_TRUE(person.waitUntil([&] { return changes == 4; })) << "pulling down must load again";
    EXPECT_EQ(platform->count(summaryPath), before + 2);
}

TEST_F(Home, OpensEveryBusinessThatTheUserIsReadyFor)
{
    // What can be read after a tap: the title of the screen.
    struct Way
    {
        const char *tile, *withAll, *withNothing;
    };
    static constexpr Way ways[] = {
        {"我的机动车", "您绑定了4辆机动车", "绑定车辆"},
        {"我的驾驶证", "累计记分", "绑定驾驶证信息"},
        {"我的违法", "请选择我绑定的机动车", "请先绑定机动车"},
        {"我的消息", "您好，暂无我的消息记录。", "您好，暂无我的消息记录。"},
        {"违法处理", "请选择我的机动车", "请先绑定机动车"},
        {"罚款缴纳", "温馨提示：", "暂无罚款缴纳信息"},
        {"预选号牌", "选择相应地的省份和城市", "选择相应地的省份和城市"},
        {"选号号段公布", "投放日期", "投放日期"},
        {"补换号牌", "请选择需要办理的机动车", "请先绑定机动车"},
        {"补换行驶证", "请选择需要办理的机动车", "请先绑定机动车"},
        {"补领合格标志", "请选择需要办理的机动车", "请先绑定机动车"},
        {"检验预约", "请选择需要办理的机动车", "请先绑定机动车"},
        {"考试信息公布", "考试员信息", "考试员信息"},
        {"考试费缴纳", "科目二考试费", "暂无任何未缴费订单"},
    };
    const Person person({375, 1100});                                       // all tiles at once
    platform->answerWith("/uservio/drvvioquery", QJsonValue(QJsonArray())); // no fines to be warned of
    for (const bool hasAll : {true, false}) {
        changes = 0;
        enterAs(hasAll ? user : otherUser);
        for (const Way &way : ways) {
            ASSERT_TRUE(person.tap(way.tile)) << way.tile;
            EXPECT_TRUE(person.waitFor(hasAll ? way.withAll : way.withNothing)) << way.tile;
            homepage->navigationController()->popToRoot(false);
        }
    }
    for (const auto tile : {"期满换证", "延期审验", "变更联系方式"}) {
        person.tap(tile);
        EXPECT_TRUE(person.waitFor("绑定驾驶证信息")) << tile;
        homepage->navigationController()->popToRoot(false);
    }

    changes = 0;
    enterAs(thirdUser);
    person.tap("我的违法");
    EXPECT_TRUE(person.waitFor("粤BD66888违法记录")) << "the only vehicle's own page";
    NotificationCenter::shared().post("kMessageBusinessNoti", QString("业务指南"));
    EXPECT_EQ(frame.asked, QStringList("tab 1"));
}

TEST_F(Home, AsksTheServerBeforeABusinessBegins)
{
    const Person person({375, 1100});
    WebView::standIn([](const QUrl &) { return std::nullopt; });
    enterAs(user);
    for (const auto &[tile, outcome] :
         std::vector<std::pair<const char *, const char *>>{{"考试预约", "异地预约"},
                                                            {"期满换证", "期满换证业务须知"},
                                                            {"超龄换证", "您的年龄未达到60周岁"},
                                                            {"损毁换证", "损毁换证业务须知"},
                                                            {"遗失补证", "遗失补证业务须知"},
                                                            {"延期换证", "延期换证业务须知"},
                                                            {"延期审验", "您的驾驶证目前无需审验"},
                                                            {"延期提交身体证明", "您目前无需提交身体条件证明"},
                                                            {"变更联系方式", "驾驶证变更联系方式业务须知"}}) {
        ASSERT_TRUE(person.tap(tile)) << tile;
        EXPECT_TRUE(person.waitFor(outcome)) << tile;
        homepage->navigationController()->popToRoot(false);
    }
    WebView::standIn({});
}

TEST_F(Home, AsksGuestsToSignIn)
{
    const Person person({375, 1100});
    MessageDBManager::sharedInstance().insertSingleMessageDataByEty(message("1"));
    enterAsGuest();
    EXPECT_TRUE(person.waitFor(firstNews));
    EXPECT_EQ(iconBadge(), 0);
    for (const auto &[open, outcome] : {std::pair{"选号号段公布", "投放日期"}, {"考试信息公布", "考试员信息"}}) {
        person.tap(open);
        EXPECT_TRUE(person.waitFor(outcome)) << open;
        homepage->navigationController()->popToRoot(false);
    }
    EXPECT_TRUE(frame.asked.isEmpty());
    for (const auto closed : {"我的机动车", "我的消息", "罚款缴纳", "期满换证"})
        person.tap(closed);
    EXPECT_EQ(frame.asked, QStringList(4, "sign-in"));
    EXPECT_EQ(platform->count(summaryPath), 0);
}

TEST_F(Home, ShowsTheLastSummaryWithoutANetwork)
{
    const Person person;
    enterAs(user);
    HTTPClientManager::shared().setNetOnLine(false);
    platform->cutOff(summaryPath);
    platform->cutOff(topNewsPath);
    const int before = platform->count(summaryPath);

    changes = 0;
    SecurityAuth::shared().currentCarArray.clear();
    open();
    EXPECT_TRUE(person.waitUntil([&] { return changes == 2; }));
    EXPECT_EQ(SecurityAuth::shared().currentCarArray.size(), 4);
    EXPECT_EQ(platform->count(summaryPath), before);
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    EXPECT_TRUE(person.sees(noNews));

    BaseBuffer::sharedInstance().clear();
    open();
    EXPECT_TRUE(person.waitUntil([&] { return platform->count(summaryPath) == before + 2; }));
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    EXPECT_EQ(changes, 2);
}

TEST_F(Home, KeepsWhatItShowsWhenTheServerRefuses)
{
    const Person person;
    enterAs(user);
    platform->refuse(summaryPath);
    NotificationCenter::shared().post("kReloadHomeDataAnimate");
    EXPECT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
    EXPECT_EQ(SecurityAuth::shared().currentCarArray.size(), 4);
    EXPECT_TRUE(person.reads("4"));
}

TEST_F(Home, KeepsTheLastSummaryOverStartsWithoutANewOne)
{
    const Person person;
    enterAs(user);
    platform->refuse(summaryPath);
    for (int start = 0; start < 2; ++start) {
        changes = 0;
        ASSERT_TRUE(signIn(user, password).ok());
        EXPECT_FALSE(SecurityAuth::shared().knowsBindings);
        open();
        EXPECT_TRUE(person.waitUntil([&] { return changes == 1; }));
        EXPECT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
        EXPECT_EQ(SecurityAuth::shared().currentCarArray.size(), 4);
    }
}

TEST_F(Home, AnOldSummaryNeverReplacesANewerOne)
{
    const Person person;
    ASSERT_TRUE(signIn(user, password).ok());
    platform->delay(summaryPath, std::chrono::milliseconds(500));
    open();
    ASSERT_TRUE(person.waitUntil([&] { return platform->count(summaryPath) == 2; }));
    platform->allow(summaryPath);
    NotificationCenter::shared().post("kReloadHomeData");
    ASSERT_TRUE(person.waitUntil([&] { return changes == 1; }));
    person.wait(0.7);
    EXPECT_EQ(changes, 1);
}

TEST_F(Home, AsksAgainOnReturnWhatCouldNotBeLoadedAfterASubmission)
{
    const Person person;
    enterAs(user);
    platform->cutOff(summaryPath);
    person.tap("我的");
    platform->state<sandbox::World>().accounts[user].plates.removeLast();
    renewSummary();
    ASSERT_TRUE(person.waitUntil([&] { return platform->count(summaryPath) == 2; }));
    person.wait(0.2);
    platform->allow(summaryPath);
    person.tap("首页");
    EXPECT_TRUE(person.waitUntil([&] { return changes == 3; }));
    EXPECT_EQ(SecurityAuth::shared().currentCarArray.size(), 3);
}

TEST_F(Home, DoesNotTakeAKeptSummaryForANewOne)
{
    const Person person;
    enterAs(user);
    person.tap("我的");
    platform->state<sandbox::World>().accounts[user].plates.removeLast();
    HTTPClientManager::shared().setNetOnLine(false);
    NotificationCenter::shared().post("kReloadHomeData");
    EXPECT_TRUE(person.waitUntil([&] { return changes == 3; }));
    EXPECT_EQ(SecurityAuth::shared().currentCarArray.size(), 4);
    HTTPClientManager::shared().setNetOnLine(true);
    person.tap("首页");
    EXPECT_TRUE(person.waitUntil([&] { return SecurityAuth::shared().currentCarArray.size() == 3; }));
}

TEST_F(Home, TellsWhatIsNotKnownFromWhatIsNotThere)
{
    const Person person;
    platform->refuse(summaryPath);
    ASSERT_TRUE(signIn(user, password).ok());
    open();
    ASSERT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
    EXPECT_FALSE(SecurityAuth::shared().knowsBindings);
    platform->allow(summaryPath);
    platform->delay(summaryPath, std::chrono::milliseconds(300));
    person.tap("我的机动车");
    EXPECT_TRUE(person.waitFor("加载中..."));
    EXPECT_TRUE(person.waitFor("您绑定了4辆机动车"));
}

TEST_F(Home, KnowsAtTheFirstAnswerThoughOthersAskToo)
{
    ASSERT_TRUE(signIn(user, password).ok());
    int known = 0;
    const auto answered = [&](const auto &) { known += SecurityAuth::shared().knowsBindings; };
    loadSummary(answered);
    loadSummary(answered);
    const Person person;
    EXPECT_TRUE(person.waitUntil([&] { return known == 2; })) << "who is left out would ask again, and the others too";
}

TEST_F(Home, ShowsTheNewsOfTheCityChosenLast)
{
    const Person person;
    const auto news = [](const QString &title) { return QList{CMS_BannerListResult{.xwbt = title}}; };
    enterAsGuest();
    person.tap("推荐");
    ASSERT_TRUE(person.waitFor("查看全部"));
    platform->answerWith(newsPath, news("旧城市"));
    platform->delay(newsPath, std::chrono::seconds(2));
    person.pick({"南京市", "江苏省"});
    person.tap("无锡市");
    ASSERT_TRUE(person.waitUntil([&] { return platform->count(newsPath) == 2; }));
    EXPECT_TRUE(person.waitFor("加载中..."));
    platform->allow(newsPath);
    platform->refuse(newsPath);
    person.tap("无锡市");
    ASSERT_TRUE(person.waitFor("江苏省"));
    person.pick({"江苏省", "徐州市"});
    EXPECT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
    EXPECT_TRUE(person.sees("徐州市"));
    person.wait(2);
    EXPECT_FALSE(person.sees("查看全部")) << "neither the first city's news nor the second one's";
    platform->allow(newsPath);
    reloadHomepage(*homepage); // asks the guest's own city
    person.tap("加载失败，点击重新加载");
    EXPECT_TRUE(person.waitFor("查看全部"));
    EXPECT_TRUE(person.sees("徐州市"));
}

TEST_F(Home, TurnsTheNewsWhileTheGridIsDragged)
{
    const Person person;
    enterAs(user);
    ASSERT_TRUE(person.waitFor(firstNews));
    person.drag({200, 450}, {200, 440}, 5.4);
    EXPECT_TRUE(person.sees("雨天行车")) << "the second one's turn";
    const QPointF carousel = Person::middleOf(*person.find("雨天行车")) - QPointF(0, 50);
    person.drag(carousel, carousel + QPointF(250, 0));
    EXPECT_TRUE(person.waitFor(firstNews)) << "back by hand";
    person.drag(carousel, carousel + QPointF(250, 0));
    EXPECT_TRUE(person.waitFor("冬季山区")) << "the last one stands before the first";
}

TEST_F(Home, ListsTheNewsOfAProvinceAndOpensThem)
{
    const Person person;
    QUrl opened;
    WebView::standIn([&](const QUrl &address) {
        opened = address;
        return std::optional<QString>("正文");
    });
    enterAsGuest();
    ASSERT_TRUE(person.tap("推荐"));
    ASSERT_TRUE(person.waitFor("南京市"));
    ASSERT_TRUE(person.waitFor(firstNews));
    const QPointF news = Person::middleOf(*person.find(firstNews));
    person.tap(news);
    person.tap(news); // from the screen that is leaving
    EXPECT_TRUE(person.waitFor("正文"));
    EXPECT_EQ(opened, QUrl(platform->provinceUrl() + "news/page?bh=0"));
    EXPECT_EQ(person.find("正文")->height(), Person::usualPhone().height() - 64) << "the tab bar's room too";
    person.wait(0.4);
    window->rootViewController()->frontmost().back();
    EXPECT_TRUE(person.waitFor("查看全部")) << "one page was opened";
    WebView::standIn({});
}

TEST_F(Home, SaysThatThereAreNoNews)
{
    const Person person;
    platform->answerWith(newsPath, QJsonValue(QJsonArray()));
    enterAsGuest();
    person.tap("推荐");
    EXPECT_TRUE(person.waitFor("您好，暂无热门推荐。"));
}

TEST(News, LeadToTheServerTheyCameFrom)
{
    for (const auto &[link, host, address] : std::vector<std::array<const char *, 3>>{
             {"http://a.cn/1.html", "https://js.cn/app/", "http://a.cn/1.html"},
             {"https://a.cn/1.html", "https://js.cn/app/", "https://a.cn/1.html"},
             {"/news/1.html", "https://js.cn/app/", "https://js.cn/news/1.html"},
             {"news/1.html", "https://js.cn/apptest/", "https://js.cn/news/1.html"},
             {"/news/1.html", "https://js.cn/traffic/", "https://js.cn/traffic/news/1.html"},
             {"javascript:alert(1)", "https://js.cn/app/", "https://js.cn/javascript:alert(1)"},
             {"null", "https://js.cn/app/", ""}})
        EXPECT_EQ(articleAddress(link, host), address) << link;
}

/// Pictures to look at: QIRO_PICTURES=folder ctest -R HomePictures
struct HomePictures : Home, testing::WithParamInterface<QSize>
{
};

TEST_P(HomePictures, AreWorthALook)
{
    if (!qEnvironmentVariableIsSet("QIRO_PICTURES"))
        GTEST_SKIP() << "nobody looks";
    const Person person(GetParam());
    const auto look = [&](const QString &state) {
        person.wait(0.4);
        person.look(QString("home_%1_%2").arg(state).arg(GetParam().width()));
    };
    enterAsGuest();
    look("guest_loading");
    EXPECT_TRUE(person.waitFor(firstNews));
    look("guest");
    MessageDBManager::sharedInstance().insertSingleMessageDataByEty(message("1"));
    enterAs(user);
    EXPECT_TRUE(person.waitFor(firstNews));
    look("user");
    person.drag({200, 450}, {200, 200});
    look("scrolled");
    person.drag({200, 450}, {200, 100});
    look("bottom");
    person.tap("推荐");
    EXPECT_TRUE(person.waitFor("查看全部"));
    look("news");
    changes = 0;
    enterAs(thirdUser);
    look("one_vehicle");
    changes = 0;
    platform->refuse(topNewsPath);
    enterAs(otherUser);
    look("nothing_bound");
    for (const QString &path : {summaryPath, topNewsPath})
        platform->delay(path, std::chrono::seconds(2));
    NotificationCenter::shared().post("kReloadHomeDataAnimate");
    person.wait(0.1);
    look("refreshing");
}

INSTANTIATE_TEST_SUITE_P(Sizes, HomePictures, testing::Values(QSize(320, 568), QSize(375, 667), QSize(414, 736)));
