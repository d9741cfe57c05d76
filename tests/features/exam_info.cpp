#include "features/exam_info/exam_info.h"
#include "features/regions/DirectoryModel.h"
#include "features/regions/LocalCitySelection.h"
#include "tests/support/ScreenTest.h"

using namespace std::chrono_literals;

namespace {

const QString plansPath = "/yy/getKsgbList", subjectsPath = "/yy/getKmKcList", sitesPath = "/drvpub/kscdlist";

struct ExamInfo : ScreenTest
{
    ExamInfo()
    {
        SecurityAuth::shared().becomeGuest();
        LocalCitySelection::choose("南京市", "苏A", platform->provinceUrl());
    }

    void openList(const QString &entry)
    {
        go(openExamInfo);
        ASSERT_TRUE(person.waitFor(entry));
        person.tap(entry);
        ASSERT_TRUE(person.waitUntil([&] { return top().title() != u"考试信息公布"; }));
        person.settle();
    }
    void openFilter()
    {
        tapBarButton();
        ASSERT_TRUE(person.waitFor("所在城市"));
        person.settle();
    }
    void turnBookable() const
    {
        person.tap(QPointF(Person::usualPhone().width() - 40, Person::middleOf(*person.find("正在预约")).y()));
    }
    QString asked(const QString &path, const char *field) const { return platform->last(path).text(field); }
};

} // namespace

TEST_F(ExamInfo, PagesThroughTwoHundredPlansAsAGuest)
{
    openList("考试计划公布");
    person.look("exam_plans");
    EXPECT_EQ(platform->last(plansPath).ticket["size"].toString(), "15");
    EXPECT_EQ(asked(plansPath, "kscx"), QString()) << "theory is the same for all classes";
    ASSERT_TRUE(person.scrollTo(sandbox::day(28)));
    person.turnWheel({180, 400}, -2000);
    EXPECT_TRUE(person.waitUntil([&] { return platform->last(plansPath).ticket["page"].toString() == u"14"; }));
    person.settle();
    person.tap(sandbox::day(28));
    EXPECT_TRUE(person.waitFor("考试场地详情"));
    EXPECT_TRUE(person.sees("第1场 08:30-10:00"));
    person.wait(0.3);
    person.look("exam_slots");
}

TEST_F(ExamInfo, FiltersPlans)
{
    enter();
    openList("考试计划公布");
    openFilter();
    person.look("exam_plan_filter");
    EXPECT_FALSE(person.sees("准驾车型"));
    person.pick({"考试场地", "南京城北考场", "考试科目", "科目二"});
    EXPECT_TRUE(person.sees("全部")) << "another subject, other sites";
    person.pick({"考试场地"});
    person.look("exam_plan_filter_sites");
    person.pick({"南京车管所考试中心", "准驾车型", "A2", "考试日期"});
    person.look("exam_plan_filter_dates");
    person.pick({"确认"}); // the days
    person.look("exam_plan_filter_filled");
    person.pick({"确定"});
    EXPECT_EQ(asked(plansPath, "kskmbh"), "2");
    EXPECT_EQ(asked(plansPath, "ksdddh"), "苏A001");
    EXPECT_EQ(asked(plansPath, "kscx"), "A2");
    EXPECT_EQ(asked(plansPath, "kssj"), sandbox::day(0));
    EXPECT_EQ(asked(plansPath, "zt"), "0");
    EXPECT_TRUE(person.sees("南京车管所考试中心"));

    openFilter();
    turnBookable();
    person.pick({"考试科目", "科目一", "取消"});
    openFilter();
    EXPECT_TRUE(person.sees("科目二")) << "a dismissed filter changes nothing";
    turnBookable();
    person.pick({"确定"});
    EXPECT_EQ(asked(plansPath, "zt"), "2");
    EXPECT_TRUE(person.sees(sandbox::day(1)));
}

TEST_F(ExamInfo, AFailureKeepsRowsAndTheirPages)
{
    enter();
    openList("考试计划公布");
    platform->refuse(plansPath);
    openFilter();
    person.pick({"考试科目", "科目二", "确定"});
    EXPECT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
    EXPECT_TRUE(person.sees("南京江宁考场"));
    EXPECT_FALSE(person.sees("未查询到符合条件的考试计划信息"));
    platform->allow(plansPath);
    ASSERT_TRUE(person.scrollTo(sandbox::day(6)));
    EXPECT_EQ(platform->last(plansPath).ticket["page"].toString(), "2");
    EXPECT_EQ(asked(plansPath, "kskmbh"), "1") << "the rows go on as they began";
}

TEST_F(ExamInfo, ACityChangesWithItsSubjects)
{
    enter();
    openList("异地考试计划公布");
    const QString path = "/ydyy/getKmKcList";
    platform->refuse(path);
    openFilter();
    person.pick({"所在城市", "江苏省", "无锡市"});
    EXPECT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
    EXPECT_TRUE(person.sees("江苏省 南京市"));
    platform->allow(path);
    person.pick({"所在城市", "江苏省", "无锡市", "确定"});
    EXPECT_TRUE(person.waitFor("无锡城东机动车驾驶人综合考试中心"));

    openFilter();
    person.pick({"所在城市", "北京市"});
    EXPECT_FALSE(person.sees("考试科目")) << "there is none to choose";
    person.pick({"确定"});
    EXPECT_TRUE(person.waitFor("未查询到符合条件的考试计划信息"));
    openFilter();
    person.pick({"所在城市", "江苏省 南京市", "确定"});
    EXPECT_TRUE(person.waitFor("南京江宁考场")) << "and back";
    openFilter();
    person.pick({"所在城市", "浙江省", "杭州市", "确定"});
    EXPECT_TRUE(person.waitFor("杭州江宁考场"));

    stack().popToRoot(false);
    openList("考试计划公布");
    EXPECT_TRUE(person.sees("南京江宁考场")) << "each screen has a city of its own";
}

TEST_F(ExamInfo, LateSubjectsLeaveTheFilterAlone)
{
    enter();
    platform->delay(subjectsPath, 4s);
    go(openExamPlans, false);
    ASSERT_TRUE(person.waitUntil([&] { return platform->count(subjectsPath) == 1; }));
    platform->delay(subjectsPath, 0s);
    person.wait(0.4);
    tapBarButton();
    for (const char *name : {"所在城市", "江苏省 南京市", "考试科目", "科目二", "确定"}) {
        ASSERT_TRUE(person.waitFor(name));
        person.wait(0.4);
        person.tap(name);
    }
    person.settle();
    EXPECT_TRUE(person.sees("南京城南考场"));
    EXPECT_FALSE(person.sees("南京江宁考场")) << "it has no road for this subject";
    openFilter();
    EXPECT_TRUE(person.sees("科目二"));
}

TEST_F(ExamInfo, TellsGuestsAboutSitesAndRoutes)
{
    WebView::standIn([](const QUrl &) { return std::optional<QString>("正文"); });
    go(openExamInfo);
    person.settle();
    person.look("exam_menu");
    stack().popToRoot(false);
    openList("考试场地信息");
    person.look("exam_sites");
    EXPECT_TRUE(person.sees("南京溧水考场"));
    openFilter();
    person.look("exam_site_filter");
    person.pick({"所在城市", "江苏省", "苏州市", "姑苏区", "考试科目", "科目三 安全文明常识考试", "确定"});
    EXPECT_TRUE(person.sees("苏州溧水考场"));
    EXPECT_EQ(asked(sitesPath, "kskm"), "4");
    person.tap("苏州城南考场");
    EXPECT_TRUE(person.waitFor("考试场地详情"));
    EXPECT_EQ(asked("/drvpub/kscdxq", "xh"), "苏E003");
    person.wait(0.4);
    person.look("exam_site_page");

    stack().popToRoot(false);
    openList("自学直考路线信息");
    person.look("exam_routes");
    ASSERT_TRUE(person.scrollTo("12号线"));
    openFilter();
    EXPECT_FALSE(person.sees("考试科目"));
    person.pick({"所在城市", "北京市", "确定"});
    EXPECT_TRUE(person.waitFor("未查询到符合条件的自学直考路线信息"));
    person.look("exam_routes_none");
}

TEST_F(ExamInfo, ShowsExaminers)
{
    openList("考试员信息");
    person.wait(0.5);
    person.look("examiners");
    EXPECT_TRUE(person.sees("警号　01000011"));
    EXPECT_TRUE(person.sees("姓名　李秀兰"));
    platform->refuse("/drvpub/ksylist");
    person.turnWheel({180, 400}, -2000);
    EXPECT_TRUE(person.waitFor("系统繁忙，请稍后再试"));
    platform->allow("/drvpub/ksylist");
    person.turnWheel({180, 400}, 500);
    ASSERT_TRUE(person.scrollTo("01000936")) << "the failed page is asked for again";
}

TEST_F(ExamInfo, KnowsWhereABookedExamTakesPlace)
{
    enter();
    const auto sitesOf = [&](const BookedExam &exam) {
        return replyOf<QList<ServiceMapData>>([&](const auto &answer) { findExamSites(exam, answer); });
    };
    const BookedExam theory{.kskm = "4", .ksdd = "苏A002", .ksqy = "1", .yyfs = "0", .bs = 1, .yyfzjg = "苏A"};
    const auto found = sitesOf(theory);
    ASSERT_EQ(found.data.size(), 1);
    EXPECT_TRUE(DirectoryModel::of(found.data.first()).position);
    const QString path = "/yy/getKcddMap";
    EXPECT_EQ(platform->last(path).data,
              QJsonObject({{"kskm", "1"}, {"ksdd", "苏A002"}, {"ksqy", "1"}, {"yyfs", "0"}}));
    sitesOf({.kskm = "2", .ksdd = "苏A002", .ksqy = "1", .yyfs = "0", .bs = 2, .yyfzjg = "苏A"});
    EXPECT_EQ(platform->last(path).data, QJsonObject({{"kskm", "2"}, {"ksdd", "苏A002"}}));
}
