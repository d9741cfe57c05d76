#include "features/regions/regions.h"
#include "platform/MapView.h"
#include "platform/OpenUrl.h"
#include "platform/Route.h"
#include "tests/support/ScreenTest.h"

namespace {

const QString officesPath = "/map/placesiteList";
const Coordinate nanjing{32.05, 118.78};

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

    Directory()
    {
        startMapKit();
        putPhoneAt(nanjing);
        redirectUrls([this](const QString &address) { opened << address; });
    }
    ~Directory() override
    {
        setPositionProvider({});
        redirectUrls({});
    }

    static void putPhoneAt(const std::optional<Coordinate> &place)
    {
        setPositionProvider([=](const FixReply &reply) { reply({.position = place}); });
    }

    void openDirectory()
    {
        open(makeDirectoryViewController());
        ASSERT_TRUE(person.waitFor("车辆管理所"));
        ASSERT_TRUE(person.waitUntilGone("加载中..."));
    }
    MapView &map() { return *findView<MapView>(*top().view()); }
    void tapPlace(const Coordinate &place)
    {
        const QPointF foot = map().convertTo(*window, map().pointOf(place));
        person.tap(foot - QPointF(0, 20));
    }
    void look(const QString &name) const
    {
        person.wait(0.5);
        person.look(name);
    }
};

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
    EXPECT_EQ(opened, QStringList("telprompt://025-84422002"));

    person.tap("更多");
    look("directory_more");
    person.tap("医院体检");
    EXPECT_TRUE(person.waitFor("鼓楼医院体检中心"));
    EXPECT_FALSE(person.sees("用户注册")) << "its place on the closed panel was taken";
    look("directory_chosen");
}

TEST_F(Directory, LeadsToOneOffice)
{
    enter();
    openDirectory();
    person.tap(*person.find("km"));
    ASSERT_TRUE(person.waitFor("地图详情"));
    ASSERT_TRUE(person.waitUntilGone("定位中..."));
    person.wait(1);
    look("map_one");
}

TEST_F(Directory, ShowsManyOffices)
{
    enter();
    openDirectory();
    go(openPlaces, QList<DirectoryModel>{{.name = "南京市车辆管理所", .address = "秦淮区大明路131号", .position = Coordinate{31.9987, 118.8123}},
     {.name = "玄武交警大队违法处理窗口", .address = "玄武区珠江路455号", .position = Coordinate{32.0552, 118.7969}}}, SiteKind::Office, "用户注册");
    ASSERT_TRUE(person.waitUntilGone("定位中..."));
    person.wait(1);
    look("map_many");
    tapPlace({31.9987, 118.8123});
    look("map_callout");
    person.tap("地址：秦淮区大明路131号");
    look("map_from_callout");
}

TEST_F(Directory, FindsOfficesByName)
{
    enter();
    openDirectory();
    findView<View>(*top().view());
}
