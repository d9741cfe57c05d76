#include "features/regions/regions.h"
#include "features/regions/BaiduLocationManager.h"
#include "features/regions/DirectoryModel.h"
#include "features/regions/LocalCitySelection.h"
#include "features/regions/RegionManager.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "platform/Window.h"
#include "tests/support/Person.h"
#include "tests/support/PhonePlace.h"
#include "tests/support/PlatformTest.h"
#include "tests/support/QuietFrame.h"
#include "ui/BaseViewController.h"

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

const Coordinate lhasa{29.6, 91.1}, ocean{0, 150};

std::shared_ptr<ViewController> screen(const QString &title)
{
    const auto made = make<BaseViewController>();
    made->setTitle(title);
    return made;
}

/// The app around the choosers: a screen that opens them, and a sign-in screen that may cover it.
struct Frame : QuietFrame
{
    Frame()
    {
        window->setRootViewController(root);
        window->makeKeyAndVisible();
        show(app);
    }
    ~Frame() override { window->hide(); }

    void showController(Overlay overlay) override
    {
        if (const auto earlier = std::exchange(cover, nullptr)) {
            earlier->view()->removeFromSuperview();
            earlier->removeFromParent();
        }
        if (overlay == Overlay::SignIn)
            show(cover = make<NavigationController>(screen("登录")));
    }

    void show(const std::shared_ptr<ViewController> &controller) const
    {
        root->addChild(controller);
        controller->setViewFrame(root->view()->bounds());
        root->view()->addSubview(controller->view());
    }

    const std::shared_ptr<Window> window = make<Window>();
    const std::shared_ptr<ViewController> root = make<ViewController>();
    const std::shared_ptr<NavigationController> app = make<NavigationController>(screen("首页"));
    std::shared_ptr<NavigationController> cover;
};

struct Regions : PlatformTest
{
    const Person person;
    Frame frame;
    std::shared_ptr<int> home = std::make_shared<int>();
    QStringList chosen, toldHome;

    Regions()
    {
        startMapKit();
        putPhoneAt(nanjing);
        frame.app->push(screen("办事"));
        NotificationCenter::shared().observe(home, "kHomeSelectProvinceNotification", [this](const std::any &region) {
            toldHome << std::any_cast<ProcityResultDataProvCity>(region).csmc;
        });
    }
    ~Regions() override { setPositionProvider({}); }

    void openChooser(RegionChooser chooser = {})
    {
        chosen.clear();
        chooser.chosen = [this](const ProcityResultDataProvCity &region) {
            chosen = {region.provinceName, region.csmc, region.fzjg, region.ym};
        };
        frame.app->push(makeProvinceViewController(std::move(chooser)));
    }

    bool isBack() const
    {
        return person.waitUntil([this] { return frame.app->top().title() == u"办事"; });
    }
};

} // namespace

// However the choice ends, by position or at any level of the lists, the guest comes in the same way.
TEST_F(Regions, GuestComesInWithAnyRegion)
{
    const struct
    {
        QStringList picked;
        QString city, office;
    } ways[] = {
        {{"江苏省 南京市"}, "南京市", "苏A"},    // where the phone is
        {{"北京市"}, "北京市", "京A"},           // has no cities
        {{"江苏省", "无锡市"}, "无锡市", "苏B"}, // has no server of its own
        {{"浙江省", "杭州市"}, "杭州市", "浙A"}, // has one, but no areas
        {{"江苏省", "苏州市", "昆山市"}, "昆山市", "苏E"},
    };
    EXPECT_FALSE(LocalCitySelection::isComplete());
    for (const auto &[picked, city, office] : ways) {
        SCOPED_TRACE(picked.join('/').toStdString());
        frame.asked.clear();
        frame.showController(Overlay::SignIn);
        frame.cover->push(makeProvinceViewController(ForGuestEntry));
        person.pick(picked);
        ASSERT_TRUE(person.waitUntil([this] { return !frame.cover; }));
        EXPECT_THAT(frame.asked, ElementsAre("new tabs", "home"));
        EXPECT_TRUE(LocalCitySelection::isComplete());
        EXPECT_EQ(LocalCitySelection::city(), city);
        EXPECT_EQ(LocalCitySelection::fzjg(), office);
        EXPECT_EQ(LocalCitySelection::url(), platform->provinceUrl());
    }
    EXPECT_EQ(platform->last("/user/getCityByPosition").text("csmc"), "南京");
    EXPECT_THAT(toldHome, IsEmpty());
}

TEST_F(Regions, PersonalCentreChangesTheCityAndTellsOnlyAGuestsHomePage)
{
    for (const bool signedIn : {false, true}) {
        SecurityAuth::shared().loginFlag = signedIn;
        frame.app->push(makeProvinceViewController(ForPersonalCentre));
        person.pick({"江苏省", "徐州市"});
        EXPECT_TRUE(isBack());
        EXPECT_EQ(LocalCitySelection::city(), "徐州市");
        frame.app->push(makeProvinceViewController(ForPersonalCentre));
        person.pick({"江苏省 南京市"});
        EXPECT_TRUE(isBack());
        EXPECT_EQ(LocalCitySelection::city(), "南京市");
    }
    EXPECT_THAT(toldHome, ElementsAre("徐州市", "南京市"));
    EXPECT_THAT(frame.asked, IsEmpty());
}

TEST_F(Regions, OtherScreensGetTheChoiceAndTheAppsCityStays)
{
    const QString url = platform->provinceUrl();
    openChooser();
    person.pick({"上海市"});
    EXPECT_TRUE(isBack());
    EXPECT_THAT(chosen, ElementsAre("", "上海市", "沪A", url));
    openChooser();
    person.pick({"江苏省", "常州市"});
    EXPECT_TRUE(isBack());
    EXPECT_THAT(chosen, ElementsAre("江苏省", "常州市", "苏D", url));
    openChooser();
    person.pick({"江苏省", "南京市", "玄武区"});
    EXPECT_TRUE(isBack());
    EXPECT_THAT(chosen, ElementsAre("江苏省 南京市", "玄武区", "苏A", url));

    QStringList place;
    openChooser({.located = [&](const QString &province, const QString &city) { place = {province, city}; }});
    person.pick({"江苏省 南京市"});
    EXPECT_TRUE(isBack());
    EXPECT_THAT(place, ElementsAre("江苏省", "南京市"));
    EXPECT_EQ(platform->count("/user/getCityByPosition"), 0);
    EXPECT_FALSE(LocalCitySelection::isComplete());
}

TEST_F(Regions, PlaceOfRegistrationCanBeChosenWhenThereIsOne)
{
    int picked = 0;
    setPositionProvider([](const FixReply &) { ADD_FAILURE() << "nobody needs to know where the phone is"; });
    const RegionChooser chooser{.registered = [&] { ++picked; }, .title = "选择省份"};
    openChooser(chooser);
    person.pick({"未知"});
    EXPECT_EQ(picked, 0);
    EXPECT_TRUE(person.sees("注册省市"));
    frame.app->pop();

    SecurityAuth::shared().registerLocation = "江苏省 扬州市";
    openChooser(chooser);
    person.pick({"江苏省 扬州市"});
    EXPECT_TRUE(isBack());
    EXPECT_EQ(picked, 1);
}

TEST_F(Regions, RefusalsAreSaidAndTheChooserStays)
{
    openChooser();
    platform->refuse("/user/getDetailcity", "B100001", "该地区暂停服务");
    person.pick({"江苏省"});
    EXPECT_TRUE(person.waitFor("该地区暂停服务"));

    putPhoneAt(lhasa);
    openChooser();
    person.pick({"西藏自治区 拉萨市"});
    EXPECT_TRUE(person.waitFor("当前平台未开通"));
    EXPECT_THAT(chosen, IsEmpty());

    platform->cutOff("/user/getCityByPosition");
    person.pick({"西藏自治区 拉萨市"});
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    EXPECT_EQ(frame.app->top().title(), "区域列表");
}

TEST_F(Regions, WhatHasNoServerOrNoCitiesIsNotOpenYet)
{
    const auto region = [](const QString &name, const QString &server) {
        return ProcityResultData{.csdm = "1", .csmc = name, .fzjg = "藏A", .ym = server};
    };
    platform->answerWith("/user/getprocity", QList{region("无服务器", ""), region("无城市", platform->provinceUrl())});
    platform->answerWith("/user/getDetailcity", QJsonValue(QJsonArray()));
    openChooser();
    person.pick({"无城市"});
    EXPECT_TRUE(person.waitFor("当前平台未开通"));
    platform->refuse("/user/getDetailcity", "C100008");
    person.waitUntilGone("当前平台未开通", 8);
    person.pick({"无服务器"});
    EXPECT_TRUE(person.waitFor("当前平台未开通"));
    EXPECT_THAT(chosen, IsEmpty());
    EXPECT_EQ(frame.app->top().title(), "区域列表");
}

TEST_F(Regions, ChooserThatOpensDuringAFixWaitsForIt)
{
    std::vector<FixReply> phone;
    setPositionProvider([&](const FixReply &reply) { phone.push_back(reply); });
    openChooser();
    ASSERT_TRUE(person.waitUntil([&] { return phone.size() == 1; }));
    frame.app->pop();
    openChooser();
    EXPECT_TRUE(person.waitFor("正在定位..."));
    phone[0]({.position = nanjing});
    EXPECT_TRUE(person.waitFor("江苏省 南京市"));
    EXPECT_EQ(phone.size(), 1);
}

TEST(Places, HaveAPositionOnlyWhereTheListTellsOne)
{
    const auto office = DirectoryModel::of({.wdmc = "车管所", .lxdh = "025-1/025-2", .gps = "118.78,32.05"});
    EXPECT_EQ(office.position, nanjing);
    EXPECT_EQ(office.phoneArr, QStringList({"025-1", "025-2"}));
    for (const auto nowhere : {"", "118.78", "0.000000,0.000000", "118.78,", "x,y", "nan,nan"})
        EXPECT_FALSE(placeOf(nowhere)) << nowhere;
    EXPECT_EQ(distanceText(nanjing, Coordinate{32.06, 118.78}), "1.11km");
    EXPECT_EQ(distanceText(nanjing, {}), "未知");
    EXPECT_EQ(distanceText({}, nanjing), "定位失败");
}

TEST_F(Regions, AnswersAfterTheChooserWasLeftChangeNothing)
{
    platform->delay("/user/getDetailcity", 200ms);
    platform->delay("/user/getCityByPosition", 200ms);
    for (const QString name : {"北京市", "江苏省", "江苏省 南京市"}) {
        openChooser();
        ASSERT_TRUE(person.waitFor(name));
        person.settle();
        person.tap(name);
        frame.app->top().back();
        person.wait(0.4);
        EXPECT_EQ(frame.app->top().title(), "办事");
        EXPECT_THAT(chosen, IsEmpty());
    }
}

TEST_F(Regions, WithoutNetworkTheLastProvincesStay)
{
    platform->cutOff("/user/getprocity");
    openChooser();
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    EXPECT_FALSE(person.sees("浙江省"));
    person.look("regions_failed");

    platform->allow("/user/getprocity");
    person.pick({"加载失败，点击重新加载"});
    EXPECT_TRUE(person.waitFor("浙江省"));
    EXPECT_FALSE(person.sees("加载失败"));
    frame.app->pop();

    platform->cutOff("/user/getprocity");
    platform->delay("/user/getprocity", 1s);
    openChooser();
    EXPECT_TRUE(person.waitFor("浙江省"));
    EXPECT_TRUE(person.sees("加载中..."));
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    EXPECT_TRUE(person.sees("浙江省"));
}

TEST_F(Regions, FirstRowSaysWhyThePhoneIsNotFoundAndTriesAgain)
{
    setPositionProvider([](const FixReply &reply) { reply({.denied = true}); });
    openChooser();
    EXPECT_TRUE(person.waitFor("无法获取你的位置信息"));
    person.waitUntilGone("加载中...");
    person.look("regions_denied");
    putPhoneAt(ocean);
    person.pick({"无法获取你的位置信息"});
    putPhoneAt(nanjing);
    person.pick({"没有找到检索结果"});
    EXPECT_TRUE(person.waitFor("江苏省 南京市"));
    person.look("regions");
    person.pick({"江苏省"});
    EXPECT_TRUE(person.waitFor("无锡市"));
    person.wait(0.4);
    person.look("regions_cities");
}

TEST_F(Regions, EveryCallerOfTheLocationServiceIsAnsweredOnce)
{
    using Replies = QStringList;
    auto &service = BaiduLocationManager::shareLocation();
    std::vector<FixReply> phone;
    setPositionProvider([&](const FixReply &reply) { phone.push_back(reply); });
    Replies first, second, third;
    const auto into = [](Replies &replies) {
        return [&replies](const std::optional<Address> &address, const QString &error) {
            replies << (address ? address->city : "nowhere") + error;
        };
    };
    const auto findPhone = [&](std::size_t request) {
        ASSERT_TRUE(person.waitUntil([&] { return phone.size() > request; }));
        phone[request]({.position = nanjing});
    };

    service.getLocation(into(first));
    service.getLocation(into(second));
    EXPECT_THAT(second, ElementsAre("nowhere定位中"));
    findPhone(0);
    service.getLocation(into(third)); // while the first one's address is being looked up
    findPhone(1);
    EXPECT_TRUE(person.waitUntil([&] { return !first.isEmpty() && !third.isEmpty(); }));
    EXPECT_THAT(first, ElementsAre("南京市"));
    EXPECT_THAT(second.size(), 1);
    EXPECT_THAT(third, ElementsAre("南京市"));

    service.getLocation(into(first));
    service.getLocation(into(second));
    EXPECT_EQ(second.last(), "南京市定位中");
    setGeocodeProvider([](const Coordinate &, const AddressReply &) { return false; });
    findPhone(2);
    EXPECT_EQ(first.last(), "nowhere地理反编码失败");
    EXPECT_EQ(service.currentGeoResult()->city, "南京市");
}

TEST_F(Regions, ProvinceServersKnowTheirCitiesBest)
{
    RegionManager &regions = RegionManager::shared();
    const auto city =
        replyOf<CityByPositionResultData>([&](auto answer) { regions.getCityByPosition("合肥", answer); });
    EXPECT_EQ(city.data.state, "1");
    const auto final = replyOf<CityByPositionNextResultData>(
        [&](auto answer) { regions.getCityByPositionNext("合肥", city.data.ym, answer); });
    EXPECT_EQ(final.data.fzjg, "皖A");
}
