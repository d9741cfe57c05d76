#include "features/regions/DirectoryModel.h"
#include "features/regions/LocalCitySelection.h"
#include "features/regions/PlaceChooser.h"
#include "features/regions/regions.h"
#include "platform/MapView.h"
#include "platform/OpenUrl.h"
#include "platform/Route.h"
#include "tests/support/ScreenTest.h"

using namespace std::chrono_literals;

namespace {

const QString officesPath = "/map/placesiteList", routePath = "/map/drivingRoute";
const Coordinate mainOffice{31.9987, 118.8123};

template<class T>
T *findView(const View &view)
{
    for (const auto &inner : view.subviews()) {
        if (auto *found = dynamic_cast<T *>(inner.get()))
            return found;
        if (T *found = findView<T>(*inner))
            return found;
    }
    return nullptr;
}

struct Directory : ScreenTest
{
    QStringList opened;
    std::vector<FixReply> searching; // for the phone's place, where a test answers itself

    Directory()
    {
        startMapKit();
        putPhoneAt(nanjing);
        redirectUrls([this](const QString &address) { opened << address; });
    }
    void hidePhone()
    {
        setPositionProvider([this](const FixReply &reply) { searching.push_back(reply); });
    }

    void openDirectory(const QString &firstOffice = "南京市车辆管理所")
    {
        open(makeDirectoryViewController());
        ASSERT_TRUE(person.waitFor(firstOffice));
        ASSERT_TRUE(person.waitUntilGone("加载中..."));
    }
    void choose(const QString &business, const QString &office)
    {
        person.tap(business);
        EXPECT_TRUE(person.waitFor(office)) << business.toStdString();
        EXPECT_TRUE(person.waitUntilGone("加载中..."));
    }

    MapView &map() { return *findView<MapView>(*top().view()); }
    void tapPin(const Coordinate &place)
    {
        person.tap(map().convertTo(*window, map().pointOf(place)) - QPointF(0, 20));
    }
    /// What a person sees beside a place, roughly.
    bool hasColor(const Coordinate &place, const QPointF &aside, const QColor &color)
    {
        const QPoint point = (map().convertTo(*window, map().pointOf(place)) + aside).toPoint();
        const QColor seen = person.look().pixelColor(point);
        return qAbs(seen.red() - color.red()) + qAbs(seen.green() - color.green()) + qAbs(seen.blue() - color.blue()) <
               60;
    }
    bool hasPin(const Coordinate &place) { return hasColor(place, {0, -34}, 0x468ad8); }

    void look(const QString &name) const
    {
        if (!qEnvironmentVariableIsSet("QIRO_PICTURES"))
            return;
        person.wait(0.7);
        person.look(name);
    }
};

const DirectoryModel office{
    .name = "南京市车辆管理所", .address = "秦淮区大明路131号", .phoneArr = {"025-1", "025-2"}, .position = mainOffice};

} // namespace

TEST_F(Directory, ListsTheOfficesOfABusinessAndCallsThem)
{
    enter();
    openDirectory();
    look("directory");
    EXPECT_EQ(platform->last(officesPath).text("gps"), "118.780000,32.050000");
    person.tap("南京市车辆管理所");
    EXPECT_TRUE(person.waitFor("地址：秦淮区大明路131号"));
    look("directory_expanded");
    person.tap("025-84422001");
    look("directory_call");
    person.tap("025-84422002");
    person.tap("025-83362110"); // the only one is called at once
    EXPECT_EQ(opened, QStringList({"telprompt://025-84422002", "telprompt://025-83362110"}));

    person.tap("更多");
    look("directory_more");
    person.press(Qt::Key_Back);
    EXPECT_TRUE(person.waitUntilGone("医院体检")) << "back closes the panel";
    person.tap("更多");
    choose("医院体检", "鼓楼医院体检中心");
    EXPECT_FALSE(person.sees("用户注册")) << "the new one has its place on the closed panel";
    look("directory_chosen");
    choose("缴纳罚款", "工商银行新街口支行");
    EXPECT_EQ(platform->last(officesPath).text("ywfw"), "0406");
}

TEST_F(Directory, ShowsOfficesOnTheMapAsSoonAsTheyCome)
{
    enter();
    platform->delay(officesPath, 500ms);
    open(makeDirectoryViewController());
    tapBarButton();
    EXPECT_TRUE(person.waitUntil([this] { return hasPin(mainOffice); }));
    tapPin(mainOffice);
    EXPECT_TRUE(person.waitFor("地址：秦淮区大明路131号"));
    look("directory_map_late");
}

TEST_F(Directory, FollowsTheCityAndSaysWhatIsMissing)
{
    LocalCitySelection::choose("南京市", "苏A", platform->provinceUrl());
    openDirectory();
    person.tap("南京市");
    person.pick({"江苏省", "苏州市", "昆山市"});
    EXPECT_TRUE(person.waitFor("苏州市车辆管理所"));
    EXPECT_TRUE(person.sees("昆山市"));
    EXPECT_EQ(LocalCitySelection::city(), "南京市") << "other screens keep theirs";

    ASSERT_TRUE(person.waitUntilGone("加载中..."));
    choose("满分学习", "没有查询到相关信息");
    look("directory_none");
    platform->refuse(officesPath);
    choose("违法处理", "系统繁忙，请稍后再试");
    EXPECT_FALSE(person.sees("没有查询到相关信息")) << "nobody knows that";
}

TEST_F(Directory, KeepsTheCityThatWasChosenBeforeThePhoneIsFound)
{
    enter();
    hidePhone();
    open(makeDirectoryViewController());
    ASSERT_TRUE(person.waitUntil([this] { return searching.size() == 1; }));
    person.tap("南京市");
    ASSERT_TRUE(person.waitFor("上海市"));
    person.settle();
    person.tap("上海市");
    ASSERT_TRUE(person.waitUntil([this] { return platform->count(officesPath) == 1; }));
    searching.front()({.position = nanjing});
    ASSERT_TRUE(person.waitUntil([this] { return platform->count(officesPath) == 2; }));
    EXPECT_EQ(platform->last(officesPath).text("fzjg"), "沪A");
    EXPECT_TRUE(person.sees("上海市"));
}

TEST_F(Directory, NeedsNoPosition)
{
    enter();
    putPhoneAt(std::nullopt);
    openDirectory();
    EXPECT_FALSE(platform->last(officesPath).data.contains("gps"));
    EXPECT_TRUE(person.sees("未知"));
    EXPECT_FALSE(person.sees("km"));
}

TEST_F(Directory, ListsOfficesWhileTheAddressIsStillLookedUp)
{
    enter();
    platform->delay("/map/reverseGeocode", 60s);
    openDirectory();
    EXPECT_EQ(platform->last(officesPath).text("gps"), "118.780000,32.050000");
}

TEST_F(Directory, FindsOfficesByNameAndRemembersTheWords)
{
    const auto openSearch = [this] {
        tapBarButton(1);
        ASSERT_TRUE(person.waitFor("历史记录"));
    };
    enter();
    openDirectory();
    openSearch();
    person.type("  ");
    person.press(Qt::Key_Return);
    EXPECT_TRUE(person.waitFor("请输入搜索关键字"));
    person.fill("  ", "交警");
    person.press(Qt::Key_Return);
    EXPECT_TRUE(person.waitFor("玄武交警大队违法处理窗口"));
    EXPECT_FALSE(person.sees("南京市车辆管理所"));
    look("search");
    person.tap("鼓楼交警大队违法处理窗口");
    EXPECT_TRUE(person.waitFor("地址：鼓楼区定淮门大街8号"));

    platform->delay(officesPath, 500ms);
    person.fill("交警", "玄武");
    person.press(Qt::Key_Return);
    person.tap("玄武");
    person.type("湖");
    EXPECT_FALSE(person.sees("玄武湖")) << "the word stays the one that is searched for";
    person.settle();
    platform->delay(officesPath, 0ms);

    platform->refuse(officesPath);
    person.fill("玄武", "银行");
    person.press(Qt::Key_Return);
    EXPECT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
    EXPECT_TRUE(person.sees("玄武交警大队违法处理窗口")) << "what was found stays";
    platform->allow(officesPath);

    top().back();
    person.wait(0.1);
    openSearch();
    look("search_history");
    person.tap("银行");
    EXPECT_TRUE(person.waitFor("农业银行鼓楼支行"));
    top().back();
    person.wait(0.1);
    enterAs(otherUser);
    openSearch();
    EXPECT_FALSE(person.sees("银行")) << "somebody else's words";
    top().back();
    person.wait(0.1);
    enter();
    openSearch();
    EXPECT_TRUE(person.sees("银行"));
    person.tap("清空全部历史记录");
    EXPECT_FALSE(person.sees("银行"));
}

TEST_F(Directory, LeadsToAnOffice)
{
    enter();
    openDirectory();
    person.tap("6.47km");
    ASSERT_TRUE(person.waitFor("地图详情"));
    ASSERT_TRUE(person.waitUntil([this] { return platform->count(routePath) == 1; }));
    EXPECT_TRUE(person.waitUntil([this] { return hasColor(mainOffice, {0, -34}, 0xff7a70); })) << "the route's end";
    look("map_one");
    tapPin(mainOffice);
    EXPECT_TRUE(person.sees("终点"));
    person.tap("025-84422002");
    person.tap("导航");
    EXPECT_EQ(opened, QStringList({"telprompt://025-84422002", "geo:31.998700,118.812300"}));
}

TEST_F(Directory, MarksThePlaceWithoutARouteOrAPosition)
{
    platform->answerWith(routePath, QJsonObject{{"steps", QJsonArray()}});
    go(openPlace, office, SiteKind::Office, QString());
    ASSERT_TRUE(person.waitUntil([this] { return platform->count(routePath) == 1; }));
    person.wait(0.2);
    EXPECT_TRUE(hasPin(mainOffice)) << "a success without a route";
    top().back();

    hidePhone();
    go(openPlace, office, SiteKind::Office, QString("null"));
    ASSERT_TRUE(person.waitUntil([this] { return searching.size() == 1; }));
    EXPECT_TRUE(hasPin(mainOffice)) << "before the phone is found";
    look("map_locating");
    searching.front()({});
    EXPECT_TRUE(person.waitFor("定位失败"));
    EXPECT_EQ(platform->count(routePath), 1);
    EXPECT_TRUE(hasPin(mainOffice));
}

TEST_F(Directory, LeavesTheMapInSightOfManyTelephones)
{
    DirectoryModel busy = office;
    for (int i = 10; i < 35; ++i)
        busy.phoneArr << QString("025-844220%1").arg(i);
    go(openPlace, busy, SiteKind::Office, QString());
    ASSERT_TRUE(person.waitFor("+"));
    look("map_many_phones");
    EXPECT_GT(map().height(), 250);
    person.turnWheel({150, 500}, -2000);
    person.tap("025-84422034");
    EXPECT_EQ(opened, QStringList("telprompt://025-84422034"));
}

TEST_F(Directory, FailedOfficesCanBeLoadedAgain)
{
    enter();
    platform->refuse(officesPath);
    open(makeDirectoryViewController());
    ASSERT_TRUE(person.waitFor("加载失败，点击重新加载"));
    platform->allow(officesPath);
    person.settle();
    person.tap("加载失败，点击重新加载");
    EXPECT_TRUE(person.waitFor("南京市车辆管理所"));
}

TEST_F(Directory, HandsNoTripOverBeforeItsStartIsKnown)
{
    hidePhone();
    go(openPlace, office, SiteKind::Office, QString());
    ASSERT_TRUE(person.waitUntil([this] { return searching.size() == 1; }));
    person.tap("导航");
    EXPECT_TRUE(opened.isEmpty());
    searching.front()({.position = nanjing});
    ASSERT_TRUE(person.waitUntil([this] { return platform->count(routePath) == 1; }));
    person.tap("导航");
    EXPECT_EQ(opened.size(), 1);
}

TEST_F(Directory, TellsWhatItKnowsOfAnOfficeWithoutAPlace)
{
    go(openPlace, DirectoryModel{.name = "浦口服务站", .address = "公园北路18号"}, SiteKind::Office, QString());
    ASSERT_TRUE(person.waitUntilGone("定位中..."));
    EXPECT_TRUE(person.sees("公园北路18号"));
    EXPECT_TRUE(person.sees("电话：暂无"));
    EXPECT_FALSE(person.sees("导航"));
    EXPECT_EQ(platform->count(routePath), 0);
    look("map_nowhere");
}

TEST_F(Directory, DrawsTheGroundOnceTheNetworkIsBack)
{
    const Coordinate lake{32.077, 118.797};
    const QColor water = 0xa6d2ef;
    setTimerSpeed(20);
    platform->cutOff("map/tile");
    go(openPlace, DirectoryModel{.name = "浦口服务站"}, SiteKind::Office, QString());
    ASSERT_TRUE(person.waitUntil([this] { return platform->count("map/tile") > 0; }));
    person.wait(0.2);
    EXPECT_FALSE(hasColor(lake, {}, water));
    platform->allow("map/tile");
    EXPECT_TRUE(person.waitUntil([&] { return hasColor(lake, {}, water); }));
}

TEST_F(Directory, EveryPinLeadsToItsOwnOffice)
{
    QList<DirectoryModel> many{{.name = "没有位置的网点"}, office};
    for (int i = 0; i < 500; ++i)
        many.append({.name = QString("网点%1").arg(i),
                     .address = QString("%1号").arg(i),
                     .position = Coordinate{32.2 + i / 20 * 0.02, 118.4 + i % 20 * 0.04}});
    go(openPlaces, many, SiteKind::Inspection, QString("预约检测站"));
    ASSERT_TRUE(person.waitFor("预约检测站"));
    ASSERT_TRUE(person.waitUntilGone("定位中..."));
    look("map_many");
    tapPin(mainOffice);
    look("map_callout");
    ASSERT_TRUE(person.tap("地址：秦淮区大明路131号"));
    EXPECT_TRUE(person.waitFor("025-2"));
    EXPECT_EQ(top().title(), "地图详情");
}

TEST_F(Directory, RoutesShowTheirTurnsAndStops)
{
    const Coordinate stop{32.03, 118.79};
    setRouteProvider([=](const Coordinate &from, const Coordinate &to, const RouteReply &reply) {
        reply(DrivingRoute{.starting = from,
                           .terminal = to,
                           .steps = {{from, "向东出发", 3, {from, stop}}, {stop, "右转", 6, {stop, to}}},
                           .wayPoints = {{{32.01, 118.8}, "加油站"}}});
    });
    go(openPlace, office, SiteKind::Exam, QString());
    ASSERT_TRUE(person.waitUntilGone("定位中..."));
    for (const auto &[place, above, title] : {std::tuple{nanjing, 30, "起点"},
                                              {stop, 0, "右转"},
                                              {Coordinate{32.01, 118.8}, 0, "加油站"},
                                              {mainOffice, 30, "终点"}}) {
        person.wait(0.4); // or two taps would be a double tap
        person.tap(map().convertTo(*window, map().pointOf(place)) - QPointF(0, above));
        EXPECT_TRUE(person.sees(title)) << title;
    }
}

TEST_F(Directory, PlacesAreChosenAloneOrTogether)
{
    const DirectoryModel site{.name = "江宁考场", .address = "将军大道1号", .position = mainOffice};
    const QList<PlaceChoice> areas{{"A", "江宁片区", {site, site}}, {"B", "浦口片区", {}}};
    QString chosen;
    PlaceChooser chooser{.title = "考试区域",
                         .kind = SiteKind::Exam,
                         .missing = "请选择考试区域",
                         .find = [&](const auto &, const auto &answer) { answer({.data = areas, .codeIndex = 0}); },
                         .chosen = [&](const PlaceChoice &choice) { chosen = choice.code; }};
    go(choosePlace, chooser);
    ASSERT_TRUE(person.waitFor("6.47km"));
    look("places_areas");
    person.tap("江宁考场");
    EXPECT_TRUE(chosen.isEmpty()) << "a site can't be booked without its area";
    person.tap("浦口片区");
    EXPECT_EQ(chosen, "B");
    EXPECT_TRUE(person.waitUntil([this] { return top().title() == u"首页"; }));

    chooser.next = "下一步";
    go(choosePlace, chooser);
    ASSERT_TRUE(person.waitFor("下一步"));
    person.tap("下一步");
    EXPECT_TRUE(person.waitFor("请选择考试区域"));
    person.tap("江宁片区");
    EXPECT_EQ(chosen, "B") << "it can still be changed";
    person.tap("下一步");
    EXPECT_EQ(chosen, "A");
    look("places_next");
}
