#include "core/Json.h"

#include <gmock/gmock.h>

namespace {

struct Reminder
{
    QString ywlx;
    int days = 0;
    bool folded = true;
};
BOOST_DESCRIBE_STRUCT(Reminder, (), (ywlx, days))

struct Base
{
    QString code;
};
BOOST_DESCRIBE_STRUCT(Base, (), (code))

struct Vehicle : Base
{
    QString hphm, xh;
    std::optional<int> points;
    double fee = 1.5;
    bool own = false;
    QList<Reminder> reminders;
    std::shared_ptr<Reminder> next;
    std::optional<QStringList> marks;
    QJsonObject extra;
};
BOOST_DESCRIBE_STRUCT(Vehicle, (Base), (hphm, xh, points, fee, own, reminders, next, marks, extra))

QJsonObject parse(const char *text)
{
    return QJsonDocument::fromJson(text).object();
}

} // namespace

TEST(Json, LeavesOutWhatWasNeverSetAndSendsEmptyTexts)
{
    Vehicle vehicle;
    EXPECT_EQ(toJson(vehicle), parse(R"({"fee":1.5,"own":false})"));

    vehicle.code = "C1";
    vehicle.hphm = "";
    vehicle.points = 0;
    vehicle.marks.emplace();
    vehicle.reminders = {{.ywlx = "检验", .days = 3}};
    const auto expected = parse(R"({"code":"C1","hphm":"","points":0,"fee":1.5,"own":false,"marks":[],
                                    "reminders":[{"ywlx":"检验","days":3}]})");
    EXPECT_EQ(toJson(vehicle), expected);
    EXPECT_EQ(toJson(fromJson<Vehicle>(expected)), expected);
}

TEST(Json, ReadsWhatCarelessServersSend)
{
    const auto vehicle = fromJson<Vehicle>(parse(
        R"({"code":null,"hphm":110101199003078515,"xh":12.5,"points":" 7 ","fee":"20.25","own":"1","unknown":[1],
            "reminders":[{"days":"12.9"},5,null],"next":{"ywlx":true,"days":1e30},"marks":["a",1],"extra":{"k":"v"}})"));
    EXPECT_TRUE(vehicle.code.isNull());
    EXPECT_EQ(vehicle.hphm, "110101199003078515");
    EXPECT_EQ(vehicle.xh, "12.5");
    EXPECT_EQ(vehicle.points, 7);
    EXPECT_EQ(vehicle.fee, 20.25);
    EXPECT_TRUE(vehicle.own);
    ASSERT_EQ(vehicle.reminders.size(), 1);
    EXPECT_EQ(vehicle.reminders[0].days, 12);
    EXPECT_EQ(vehicle.next->ywlx, "1");
    EXPECT_EQ(vehicle.next->days, 0);
    EXPECT_EQ(vehicle.marks, QStringList({"a", "1"}));
    EXPECT_EQ(vehicle.extra["k"], "v");

    const auto confused = fromJson<Vehicle>(parse(R"({"hphm":{"a":1},"points":"many","reminders":"none","fee":[]})"));
    EXPECT_TRUE(confused.hphm.isNull());
    EXPECT_FALSE(confused.points);
    EXPECT_EQ(confused.fee, 1.5);
    EXPECT_TRUE(confused.reminders.isEmpty());
}
