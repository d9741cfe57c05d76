#include "platform/Label.h"
#include "platform/MapView.h"
#include "platform/Timer.h"
#include "platform/Window.h"
#include "tests/support/Person.h"

#include <gtest/gtest.h>

namespace {

const Coordinate nanjing{32.05, 118.78}, suzhou{31.3, 120.6};

struct Map : testing::Test
{
    const Person person;
    const std::shared_ptr<Window> window = make<Window>();
    const std::shared_ptr<MapView> map = window->add<MapView>(window->bounds());

    Map()
    {
        window->makeKeyAndVisible();
        map->setCenterCoordinate(nanjing);
        person.look();
    }
    ~Map() override { window->hide(); }

    void expectAt(const Coordinate &place, const QPointF &point) const
    {
        const QPointF off = map->pointOf(place) - point;
        EXPECT_LT(off.manhattanLength(), 1.5) << off.x() << ", " << off.y();
    }

    static MapMarker pin(const Coordinate &place, const QString &text)
    {
        QImage picture(32, 40, QImage::Format_ARGB32_Premultiplied);
        picture.fill(Qt::red);
        return {
            .place = place, .picture = picture, .callout = [text] { return make<Label>(QRectF(0, 0, 200, 30), text); }};
    }
};

} // namespace

TEST_F(Map, FollowsTheFinger)
{
    const QPointF middle = map->bounds().center();
    expectAt(nanjing, middle);
    person.drag(middle, middle + QPointF(60, -90), 0.5);
    person.wait(0.1);
    const QPointF moved = map->pointOf(nanjing) - middle;
    EXPECT_GE(moved.x(), 59); // it may glide on
    EXPECT_LE(moved.y(), -89);
}

TEST_F(Map, StaysUnderTheFingerWhereverCodeMovesIt)
{
    const QPointF middle = map->bounds().center();
    runLater(0.25, [&] { map->showPlaces({suzhou}); }); // onto another level, in the middle of the drag
    person.drag(middle, middle + QPointF(100, 0), 0.5);
    const QPointF moved = map->pointOf(suzhou) - middle;
    EXPECT_GE(moved.x(), 20);
    EXPECT_LE(moved.x(), 80);
    EXPECT_LT(qAbs(moved.y()), 2);
}

TEST_F(Map, ComesNearerToWhatIsUnderTheFinger)
{
    const QPointF finger(100, 200);
    map->setCenterCoordinate(suzhou);
    const int level = map->zoomLevel();
    const Coordinate before = map->centerCoordinate();
    person.doubleTap(finger);
    EXPECT_EQ(map->zoomLevel(), level + 1);
    // A point half way between finger and middle has moved to the middle.
    expectAt(before, finger + 2 * (map->bounds().center() - finger));
    person.turnWheel(finger, -60);
    EXPECT_EQ(map->zoomLevel(), level);
    person.tap("+");
    EXPECT_EQ(map->zoomLevel(), level + 1);
    for (int i = 0; i < 30; ++i)
        person.turnWheel(finger, -60);
    person.tap("−");
    EXPECT_GE(map->zoomLevel(), 3) << "the world is never smaller than the screen";
}

TEST_F(Map, ShowsAllPlacesWithTheirPins)
{
    for (const QList<Coordinate> &places :
         {QList{nanjing, suzhou}, {suzhou, nanjing}, {nanjing, {33, 118.78}}, {nanjing, nanjing}, {nanjing}}) {
        map->showPlaces(places);
        for (const Coordinate &place : places)
            EXPECT_TRUE(map->bounds().adjusted(16, 86, -64, 0).contains(map->pointOf(place))) << "or buttons hide it";
    }
    map->showPlaces({nanjing}, 1);
    expectAt(nanjing, map->bounds().center());
    EXPECT_EQ(map->zoomLevel(), 9) << "a degree is about as wide as the screen";
    map->showPlaces({});
    EXPECT_EQ(map->zoomLevel(), 9);
}

TEST_F(Map, TellsOfTheTappedPinUntilAnotherTap)
{
    map->setMarkers({pin(nanjing, "南京"), pin(suzhou, "苏州")});
    person.tap(map->pointOf(nanjing) - QPointF(0, 20));
    ASSERT_TRUE(person.sees("南京"));
    EXPECT_FALSE(person.sees("苏州"));
    const QPointF above = Person::middleOf(*person.find("南京")) - map->pointOf(nanjing);
    person.drag({100, 400}, {130, 460}, 0.5);
    person.wait(1);
    EXPECT_EQ(Person::middleOf(*person.find("南京")).toPoint(), (map->pointOf(nanjing) + above).toPoint());
    person.tap(QPointF(30, 100));
    EXPECT_FALSE(person.sees("南京"));

    // The tapped one of two that overlap, also at the back.
    const Coordinate beside = {nanjing.latitude + 0.01, nanjing.longitude};
    map->setMarkers({pin(nanjing, "南京"), pin(beside, "旁边")});
    person.tap(map->pointOf(beside) - QPointF(0, 20));
    EXPECT_TRUE(person.sees("旁边"));
    person.wait(0.4);
    person.tap(QPointF(30, 100));

    // One after the other of those in one building.
    map->setMarkers({pin(nanjing, "一楼"), pin(nanjing, "二楼"), pin(nanjing, "三楼")});
    QStringList told;
    for (int i = 0; i < 4; ++i) {
        person.tap(map->pointOf(nanjing) - QPointF(0, 20));
        for (const char *floor : {"一楼", "二楼", "三楼"})
            if (person.sees(floor))
                told << floor;
        person.wait(0.4);
    }
    EXPECT_EQ(told, QStringList({"三楼", "二楼", "一楼", "三楼"}));
    map->setMarkers({pin(nanjing, "南京")});

    // Near the edge it comes into view.
    const QPointF corner = map->bounds().center() - QPointF(20, 60);
    person.drag(map->pointOf(nanjing), map->pointOf(nanjing) - corner, 0.5);
    person.wait(2);
    person.tap(map->pointOf(nanjing) - QPointF(0, 10));
    ASSERT_TRUE(person.sees("南京"));
    const View &callout = *person.find("南京");
    EXPECT_TRUE(map->bounds().contains(callout.frame())) << callout.left() << ", " << callout.top();
}
