#include "features/violations/violations.h"
#include "platform/NotificationCenter.h"
#include "platform/Screen.h"
#include "tests/support/ScreenTest.h"

namespace {

struct ViolationRecords : ScreenTest
{
    const QString all = "/uservio/allViosOneVeh", years = "/uservio/viosta", mine = "苏A8Q66D";
    const int thisYear = QDate::currentDate().year();

    void openCar(const QString &plate)
    {
        go(openMyViolations);
        ASSERT_TRUE(person.waitFor(plate));
        person.tap(plate);
        ASSERT_TRUE(person.waitFor(plate + "违法记录"));
        ASSERT_TRUE(person.waitUntilGone("加载中..."));
    }
    void openStatistics()
    {
        openCar(mine);
        tapBarButton();
        ASSERT_TRUE(person.waitFor(mine + "的违法分析"));
        ASSERT_TRUE(person.waitUntilGone("加载中..."));
    }
    void choose(const QString &text) const
    {
        person.tap(text);
        ASSERT_TRUE(person.waitUntilGone("加载中..."));
    }
    void record(int year, const QString &act, int fine, int count = 1)
    {
        for (int i = 0; i < count; ++i)
            world.violations.push_back({"32010020" + sandbox::serial(int(world.violations.size()), 8), mine,
                                        QString("%1-01-01 08:00:00").arg(year), "中山路", act, fine, 1});
    }
};

TEST_F(ViolationRecords, TellWhatIsLeftToDo)
{
    enter();
    go(openMyViolations);
    ASSERT_TRUE(person.waitFor("仅供参考"));
    person.wait(0.4);
    person.look("records_cars");
    person.tap(mine);
    ASSERT_TRUE(person.waitFor("共 6 条   记 19 分"));
    person.wait(0.4);
    person.look("records_all");
    EXPECT_TRUE(person.sees("共 1 条"));

    choose("已缴款");
    EXPECT_TRUE(person.waitFor("中山东路"));
    EXPECT_FALSE(person.sees("长江大桥北接线"));
    EXPECT_TRUE(person.sees("共 6 条   记 19 分")) << "the counts are those of all records";
    person.look("records_paid");

    platform->cutOff(all);
    choose("未处理");
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    EXPECT_TRUE(person.sees("中山东路"));
    platform->allow(all);
    record(thisYear, "违法停车", 50);
    NotificationCenter::shared().post("kReloadHomeData");
    ASSERT_TRUE(person.waitUntil([&] { return platform->last(all).text("wfzt") == u"3"; }))
        << "the filter stands where its rows are";
    ASSERT_TRUE(person.waitUntilGone("加载中..."));
    EXPECT_TRUE(person.waitFor("共 7 条   记 20 分")) << "the counts follow under any filter";

    person.tap("去缴款");
    EXPECT_TRUE(person.waitFor("罚款缴纳"));
    top().back();
    person.waitFor("去处理");
    person.tap("去处理");
    EXPECT_TRUE(person.waitFor(mine + "违法"));
}

TEST_F(ViolationRecords, ShowThePhotosOfACamera)
{
    enter();
    openCar(mine);
    choose("未处理");
    person.tap("无锡市太湖大道");
    ASSERT_TRUE(person.waitFor("1/3"));
    EXPECT_FALSE(platform->last("/surveil/detail").ticket.contains("businessTypeFzjg"));
    person.wait(0.5);
    person.look("records_detail");
    const QPointF middle(Person::usualPhone().width() / 2.0, 150), way(130, 0);
    person.drag(middle + way, middle - way);
    EXPECT_TRUE(person.waitFor("2/3"));
    person.wait(0.5);
    person.tap(middle);
    EXPECT_TRUE(person.waitUntil([] { return Screen::main().windows().size() == 2; }));
    person.wait(0.5);
    person.look("records_photo");
    person.press(Qt::Key_Escape);
    EXPECT_TRUE(person.waitUntil([] { return Screen::main().windows().size() == 1; }));
    person.tap("马上处理");
    ASSERT_TRUE(person.waitFor("您还可以处理"));

    ASSERT_TRUE(person.waitUntilGone("加载中..."));
    platform->answerWith("/surveil/detail", QJsonObject());
    person.tap(QPointF(Person::usualPhone().width() - 35, Person::middleOf(*person.find("汉中门大街")).y()));
    ASSERT_TRUE(person.waitFor("0/0"));
    EXPECT_EQ(platform->last("/surveil/detail").ticket.value("businessTypeFzjg"), "苏A");
    EXPECT_FALSE(person.sees("马上处理"));
    person.wait(0.4);
    person.look("records_without_photos");
    person.tap(middle);
    EXPECT_EQ(Screen::main().windows().size(), 1);

    top().back();
    NotificationCenter::shared().post("reloadMyIllega");
    top().back();
    EXPECT_EQ(top().title(), mine + "违法记录") << "past the page of what may have been handled";
}

TEST_F(ViolationRecords, MayBeNoneOrFiveHundred)
{
    enter();
    openCar("苏A5K73");
    EXPECT_TRUE(person.waitFor("您好，您选择的条件没有违法记录。"));
    EXPECT_TRUE(person.sees("共 0 条   记 0 分"));
    person.look("records_none");
    stack().popToRoot(false);

    world.violations.clear();
    record(thisYear, "违法停车", 50, 500);
    openCar(mine);
    EXPECT_TRUE(person.waitFor("共 500 条"));
    choose("未处理");
    EXPECT_TRUE(person.sees("中山路"));
}

TEST_F(ViolationRecords, BecomeAYearInNumbers)
{
    enter();
    world.violations.clear();
    record(thisYear, "驾驶机动车违反道路交通信号灯通行的", 200, 2);
    record(thisYear, "违法停车", 50, 12);
    record(thisYear, "超过规定时速10%", 150);
    record(thisYear - 2, "违法停车", 0, 3);
    record(thisYear - 2, "超过规定时速10%", 0);
    platform->cutOff(years);
    openStatistics();
    EXPECT_TRUE(person.waitFor("加载失败"));
    EXPECT_FALSE(person.sees("共违法"));
    person.look("statistics_unknown");
    platform->allow(years);

    choose(QString::number(thisYear));
    ASSERT_TRUE(person.waitFor("违法停车12次\n罚款600元"));
    EXPECT_TRUE(person.sees("共违法15次\n罚1150元"));
    person.look("statistics");
    const QPointF middle = Person::middleOf(*person.find("共违法15次"));
    person.drag(middle + QPointF(0, 80), middle + QPointF(85, -20), 0.5);
    EXPECT_TRUE(person.waitUntilGone("违法停车12次"));
    person.tap(middle + QPointF(0, 80));
    person.wait(0.6);
    person.look("statistics_turned");

    choose(QString::number(thisYear - 1));
    EXPECT_TRUE(person.waitFor("本年度没有违章，继续保持哦"));
    EXPECT_TRUE(person.sees("共违法0次\n罚0元"));
    person.wait(1.3);
    person.look("statistics_clean");
    person.tap("本年度没有违章，继续保持哦");

    platform->cutOff(years);
    choose(QString::number(thisYear));
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    EXPECT_TRUE(person.sees("本年度没有违章，继续保持哦"));
    platform->allow(years);
    choose(QString::number(thisYear - 2));
    ASSERT_TRUE(person.waitFor("违法停车3次\n罚款0元")) << "without any fine the numbers count";

    choose(QString::number(thisYear));
    ASSERT_TRUE(person.waitFor("违法停车12次"));
    person.tap("违法停车12次");
    ASSERT_TRUE(person.waitFor("中山路"));
    EXPECT_EQ(top().title(), "违法停车");
    person.wait(0.4);
    person.look("statistics_class");
}

TEST_F(ViolationRecords, MayBelongToClassesThatTheAppDoesNotKnow)
{
    enter();
    const QString name = "驾驶机动车违反道路交通信号灯通行的";
    const QJsonObject unknown{{"wffz", "12"}, {"wfsm", name}, {"wfsl", "3"}, {"fkje", "600"}};
    platform->answerWith(years, QJsonObject{{"vios", QJsonArray{unknown}}});
    openStatistics();
    ASSERT_TRUE(person.waitFor(name + "3次\n罚款600元"));
    person.look("statistics_unknown_class");
    person.tap(name);
    EXPECT_TRUE(person.waitUntil([&] { return platform->last(years + "/detail").text("wffz") == u"12"; }));
    EXPECT_EQ(top().title(), name);
}

TEST_F(ViolationRecords, OfALicenceAddUpToItsPoints)
{
    enter();
    const auto reply = replyOf<QList<DriveLicenseVioResult>>(findLicenceViolations);
    int points = 0;
    for (const DriveLicenseVioResult &violation : reply.data)
        points += violation.wfjfs.toInt();
    EXPECT_EQ(QString::number(points), world.licences[user].record.ljjf);
    EXPECT_EQ(platform->last("/uservio/drvvioquery").data, (QJsonObject{{"type", "1"}, {"jyw", ""}}));

    platform->refuse("/uservio/drvvioquery", "C100007", "别的话");
    EXPECT_EQ(replyOf<QList<DriveLicenseVioResult>>(findLicenceViolations).message, "暂无数据");
}

} // namespace
