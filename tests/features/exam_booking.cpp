#include "features/exam_booking/exam_booking.h"
#include "platform/NotificationCenter.h"
#include "tests/support/ScreenTest.h"
#include "ui/DesignScale.h"

namespace {

const QString saved = "/yy/saveDrvZdYy", savedOutOfTown = "/ydyy/saveYdZdKsyy";

struct ExamBooking : ScreenTest
{
    ExamBooking() { enter(); }

    /// From the front door to where one says what to book.
    void comeTo(const QString &city)
    {
        readQuickly();
        go(enterExamBooking);
        ASSERT_TRUE(person.waitFor(city));
        person.pick({city});
        agreeToNotice();
        person.pick({"下一步"});
        ASSERT_TRUE(person.waitFor("计划公布"));
    }

    /// A day that is open, as the calendar shows it.
    static QDate openDay() { return QDate::currentDate().addDays(8); }

    void chooseFirstSession()
    {
        person.pick({"下一步"});
        ASSERT_TRUE(person.waitFor("自主选择"));
        tapDay(openDay());
        ASSERT_TRUE(person.waitFor("场次选择"));
        person.pick({"第1场 08:30-10:00", "确定"});
    }

    void tapDay(const QDate &day)
    {
        person.settle();
        ASSERT_TRUE(person.scrollTo(day.toString("yyyy年M月")));
        ASSERT_TRUE(person.tap(QString::number(day.day())));
    }

    void goOn()
    {
        person.settle();
        person.scrollTo("下一步");
        person.pick({"下一步"});
    }

    void enterCode(const QString &code)
    {
        goOn();
        ASSERT_TRUE(person.waitFor("请输入手机验证码"));
        person.fill("请输入手机验证码", code);
    }

    void confirmWith(const QString &code)
    {
        enterCode(code);
        person.pick({"确定"});
    }
};

TEST_F(ExamBooking, TakesALearnerFromTheNoticeToHisVoucher)
{
    comeTo("南京市");
    EXPECT_TRUE(person.sees("南京车管所考试中心"));
    person.look("exam_one");
    chooseFirstSession();
    person.look("exam_calendar");
    confirmWith("123456");
    ASSERT_TRUE(person.waitFor("科目一申请已提交"));
    person.look("exam_result");
    const sandbox::Call sent = platform->last(saved);
    EXPECT_EQ(sent.ticket["gnid"], "2016");
    EXPECT_EQ(sent.text("ksfs"), "1");
    EXPECT_EQ(sent.text("ksdd"), "苏A001");
    EXPECT_EQ(sent.data["ykrqAndkscc"].toArray().size(), 1);
    ASSERT_EQ(world.drivingTests.last().sessions.size(), 1);
    EXPECT_EQ(world.drivingTests.last().sessions[0].day, openDay().toString("yyyy-MM-dd"));
}

TEST_F(ExamBooking, OffersEverySubjectBySiteAndByArea)
{
    comeTo("南京市");
    for (const auto subject : {"科目二", "科目三 道路驾驶技能考试", "科目三 安全文明常识考试", "科目一"}) {
        person.pick({"预约科目", subject});
        EXPECT_TRUE(person.reads(subject));
    }
    person.pick({"考试场地", "南京城南考场"});
    EXPECT_TRUE(person.waitFor("计划公布"));
    person.settle();
    EXPECT_TRUE(person.sees("南京城南考场"));
    person.pick({"考试方式", "考试区域"});
    EXPECT_TRUE(person.sees("南京主城考区")) << "the first area takes the place of the site";
    person.tap("南京主城考区");
    ASSERT_TRUE(person.waitFor("大明路131号"));
    person.look("exam_areas");
    person.scrollTo("南京南部考区");
    person.pick({"南京南部考区"});
    ASSERT_TRUE(person.waitFor("计划公布"));

    person.pick({"下一步", "系统安排"});
    EXPECT_TRUE(person.waitFor("随机分配符合条件的考试计划"));
    person.look("exam_arranged");
    confirmWith("123456");
    ASSERT_TRUE(person.waitFor("服从系统安排"));
    const sandbox::Call sent = platform->last(saved);
    EXPECT_EQ(sent.data, (QJsonObject{{"kskm", "1"},
                                      {"yyfs", "0"},
                                      {"ksqy", "苏A02"},
                                      {"ksfs", "2"},
                                      {"startTime", sandbox::day(4)},
                                      {"endTime", sandbox::day(33)}}));
}

TEST_F(ExamBooking, LimitsTheSessionsAndLeavesFullDaysAlone)
{
    comeTo("南京市");
    person.pick({"下一步"});
    ASSERT_TRUE(person.waitFor("自主选择"));
    goOn();
    EXPECT_TRUE(person.waitFor("请至少选择一个考试场次"));
    tapDay(QDate::currentDate().addDays(7));
    person.wait(0.3);
    EXPECT_FALSE(person.sees("场次选择")) << "nobody can come that day";

    const QDate day = QDate::currentDate().addDays(12); // which has more sessions than one may choose
    tapDay(day);
    ASSERT_TRUE(person.waitFor("场次选择"));
    for (const auto session : {"第1场", "第2场", "第3场", "第4场"})
        person.tap(session);
    person.look("exam_sessions");
    person.pick({"确定"});
    goOn();
    EXPECT_TRUE(person.waitFor("预约场次不得超过3场"));
    tapDay(day);
    ASSERT_TRUE(person.waitFor("场次选择"));
    person.tap("第1场 08:30-10:00");
    person.pick({"确定"});
    goOn();
    EXPECT_TRUE(person.waitFor("请输入手机验证码"));
    EXPECT_FALSE(person.sees("第1场")) << "it was given up";
    EXPECT_TRUE(person.sees("第4场"));
    person.look("exam_confirm");
}

TEST_F(ExamBooking, TellsTheFirstSessionsOfTwoSitesApart)
{
    comeTo("南京市");
    const auto session = [](const char *plan, const char *name) {
        return QJsonObject{{"jhxh", plan}, {"kscc", "1"}, {"ksccMc", name}, {"kscczt", "1"}};
    };
    const QJsonObject day{{"ksrq", openDay().toString("yyyy-MM-dd")},
                          {"grids", QJsonArray{session("E", "城东第1场"), session("W", "城西第1场")}}};
    platform->answerWith("/yy/getExamDetailInfo", QJsonObject{{"maxyycc", "3"}, {"ksccTable", QJsonArray{day}}});
    person.pick({"下一步"});
    ASSERT_TRUE(person.waitFor("自主选择"));
    tapDay(openDay());
    ASSERT_TRUE(person.waitFor("场次选择"));
    person.pick({"城西第1场", "确定"});
    EXPECT_TRUE(person.sees("城西第1场"));
    EXPECT_FALSE(person.sees("城东第1场"));
}

TEST_F(ExamBooking, IsSentOnceWhateverFollows)
{
    comeTo("南京市");
    chooseFirstSession();
    confirmWith("654321");
    EXPECT_TRUE(person.waitFor("手机验证码错误"));
    platform->refuse("/yy/initYyQuery");
    person.fill("654321", "123456");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("预约成功，但未能显示预约结果。"));
    platform->allow("/yy/initYyQuery");
    const int sent = platform->count(saved);
    person.pick({"确定"});
    EXPECT_TRUE(person.waitFor("科目一申请已提交"));
    EXPECT_EQ(platform->count(saved), sent);
}

TEST_F(ExamBooking, LeadsNobodyBackToTheChoicesOfWhatIsBooked)
{
    comeTo("南京市");
    chooseFirstSession();
    platform->refuse("/yy/initYyQuery");
    confirmWith("123456");
    ASSERT_TRUE(person.waitFor("预约成功，但未能显示预约结果。"));
    top().back();
    person.settle();
    EXPECT_EQ(stack().viewControllers().size(), 1);
}

TEST_F(ExamBooking, TellsWhoeverHasLeftWhatBecameOfIt)
{
    comeTo("南京市");
    chooseFirstSession();
    platform->answerWith(saved, QJsonObject());
    platform->cutOff(saved);
    confirmWith("123456");
    EXPECT_TRUE(person.waitFor("首页“考试预约”")) << "it may have been booked";
    person.tap("确定");

    platform->allow(saved);
    platform->delay(saved, std::chrono::milliseconds(500));
    person.doubleTap(Person::middleOf(*person.find("确定")));
    top().back();
    EXPECT_TRUE(person.sees("选择日期和场次"));
    EXPECT_TRUE(person.waitFor("考试预约：预约成功"));
    EXPECT_EQ(platform->count(saved), 2);
    EXPECT_EQ(stack().viewControllers().size(), 1) << "the form could book again";
}

TEST_F(ExamBooking, GoesToAnotherCityAndCanBeCancelled)
{
    for (const auto &[city, place] : {std::pair{"无锡市", "无锡车管所考试中心"}, {"苏州市", "苏州主城考区"}}) {
        comeTo(city);
        EXPECT_TRUE(person.sees(place));
        EXPECT_FALSE(person.sees("预约日期"));
        chooseFirstSession();
        EXPECT_FALSE(person.sees("系统安排"));
        confirmWith("123456");
        ASSERT_TRUE(person.waitFor("科目一申请已提交"));
        EXPECT_TRUE(platform->last(savedOutOfTown).text("ykrqAndkscc").endsWith("/1"));

        readQuickly();
        person.pick({"取消预约"});
        agreeToNotice();
        const sandbox::Call notice = platform->last("/process/businotice");
        EXPECT_EQ(notice.ticket["gnid"], "2022");
        EXPECT_EQ(notice.text("fzjg"), world.drivingTests.last().office);
        ASSERT_TRUE(person.waitFor("请输入验证码"));
        person.look("exam_cancel");
        person.fill("请输入验证码", "123456");
        person.pick({"确定"});
        ASSERT_TRUE(person.waitFor("取消预约成功"));
        EXPECT_EQ(platform->last("/qxyy/yd/saveDrvQxyy").ticket["gnid"], "2022");
        person.pick({"返回首页"});
        EXPECT_EQ(stack().viewControllers().size(), 1);
    }
}

struct SeveralBookings : ExamBooking
{
    SeveralBookings()
    {
        const auto book = [&](const QString &subject, const QString &filedAt) {
            const QString number =
                world.file({.user = user, .office = "苏A", .function = "2016", .name = "考试预约", .filedAt = filedAt});
            world.drivingTests << sandbox::DrivingTest{
                .user = user,
                .subject = subject,
                .office = "苏A",
                .site = "苏A002",
                .isByArea = true,
                .sessions = {{sandbox::day(9), "1", "第1场 08:30-10:00"}, {sandbox::day(9), "2", "第2场 10:00-11:30"}},
                .number = number};
        };
        book("1", sandbox::day(-5) + " 10:00:00");
        book("2", {});
        readQuickly();
        go(enterExamBooking);
        person.pick({"南京市"});
    }
};

TEST_F(SeveralBookings, AreSeenWithTheirVouchersAndPlaces)
{
    ASSERT_TRUE(person.waitFor("预约结果"));
    setTimerSpeed(1);
    EXPECT_TRUE(person.sees("考试场地南京城东机动车驾驶人综合考试中心")) << "of the area it is one site by now";
    person.look("exam_results");
    person.pick({"二维码"});
    person.wait(0.5);
    person.look("exam_voucher_code");
    EXPECT_EQ(platform->last("/process/preaQCode").text("kskm"), "1");
    person.press(Qt::Key_Back);
    person.settle();
    person.tap(QPointF(60, Person::middleOf(*person.find("二维码")).y())); // the way to the same exam
    EXPECT_TRUE(person.waitFor("南京城东机动车驾驶人综合考试中心"));
    person.wait(0.5);
    top().back();
    person.wait(0.5);
    person.scrollTo("注意事项");
    person.pick({"注意事项"});
    EXPECT_TRUE(person.waitFor("请提前取消预约"));
    EXPECT_FALSE(platform->last("/process/businotice").ticket.contains("businessTypeFzjg"));
    person.look("exam_attention");
    person.pick({"确定"});
    person.scrollTo("继续预约");
    person.look("exam_results_end");
    person.tap("继续预约");
    EXPECT_TRUE(person.waitFor("考试预约业务须知"));
}

TEST_F(SeveralBookings, AreLoadedAnewAfterACancellationThatIsLostOrRefused)
{
    ASSERT_TRUE(person.waitFor("预约结果"));
    const auto cancel = [this] {
        readQuickly();
        person.scrollTo("取消预约");
        person.pick({"取消预约"});
        agreeToNotice();
        ASSERT_TRUE(person.waitFor("请输入验证码"));
        person.fill("请输入验证码", "123456");
    };
    const auto returnToBookings = [this] {
        top().back();
        person.wait(0.5);
        top().back();
    };
    cancel();
    const sandbox::DrivingTest booked = world.drivingTests.takeLast(); // the office was quicker
    person.pick({"确定"});
    EXPECT_TRUE(person.waitFor("没有查询到该预约"));
    returnToBookings();
    EXPECT_TRUE(person.waitFor("预约考试成功")) << "the other one is left";

    world.drivingTests << booked;
    NotificationCenter::shared().post("kReloadExamBookings");
    ASSERT_TRUE(person.waitFor("预约结果"));
    cancel();
    world.drivingTests.clear(); // it is done, but the answer gets lost
    platform->cutOff("/qxyy/saveDrvQxyy");
    person.pick({"确定"});
    EXPECT_TRUE(person.waitFor("首页“考试预约”"));
    person.tap("确定");
    returnToBookings();
    EXPECT_TRUE(person.waitFor("您目前没有考试预约")) << "and nothing claims to have been submitted";
}

TEST_F(ExamBooking, HasAVoucherAlsoWithoutItsCode)
{
    const auto booked = std::ranges::find(world.applications, "2016", &sandbox::Application::function);
    ASSERT_NE(booked, world.applications.end());
    const ExamVoucher voucher{.lsh = booked->officeNumber(), .kskm = "1", .fzjg = "苏A", .businessType = "2"};
    platform->refuse("/process/preaQCode");
    go(openExamVoucher, voucher);
    EXPECT_TRUE(person.waitFor("科目一考试预约凭证"));
    EXPECT_TRUE(person.waitFor("注意事项 :"));
    platform->allow("/process/preaQCode");
    go(openExamVoucher, voucher);
    EXPECT_TRUE(person.waitFor("科目一考试预约凭证"));
    person.wait(0.5);
    person.look("exam_voucher");
    EXPECT_EQ(platform->last("/process/preaQCode").ticket["businessTypeFzjg"], "苏A");
}

struct ExamEvaluation : ExamBooking
{
    void evaluate(const QString &subject, int stars, const QString &comment)
    {
        const qreal row = DesignScale::ofScreen().y(44), star = 190.0 / 7;
        person.turnWheel({180, 300}, 5000);
        ASSERT_TRUE(person.scrollTo(subject));
        person.turnWheel({180, 300}, 100 - Person::middleOf(*person.find(subject)).y());
        person.settle();
        const qreal top = Person::middleOf(*person.find(subject)).y();
        person.tap(QPointF(window->width() - 15 - 190 + star * (stars + 0.5), top + 2 * row));
        person.tap(QPointF(100, top + 2.5 * row + 20));
        person.type(comment);
        this->top().endEditing();
        person.settle();
    }
};

TEST_F(ExamEvaluation, AsksForTheEvaluationOfWhatWasSat)
{
    enterAs(thirdUser);
    readQuickly();
    go(enterExamBooking);
    ASSERT_TRUE(person.waitFor("考试评价"));
    setTimerSpeed(1);
    person.look("exam_judge");
    person.scrollTo("提交评价");
    person.tap("提交评价");
    EXPECT_TRUE(person.waitFor("请选择您的满意度"));
    person.settle();
    EXPECT_TRUE(person.sees("科目一")) << "the exam that lacks it comes into view";

    evaluate("科目一", 3, "考官很耐心");
    evaluate("科目二", 4, "等候时间长");
    evaluate("科目三 道路驾驶技能考试", 5, QString(101, u'好'));
    person.scrollTo("提交评价");
    person.tap("提交评价");
    EXPECT_TRUE(person.waitFor("评价内容过长"));
    EXPECT_EQ(platform->count("/yy/commitpjxx"), 0);
    person.scrollTo(QString(101, u'好'));
    person.fill(QString(101, u'好'), "很好");
    person.scrollTo("提交评价");
    readQuickly();
    person.tap("提交评价");
    EXPECT_TRUE(person.waitFor("考试预约业务须知")) << "there is only the own city to go on with";
    for (int exam = 0; exam < 3; ++exam)
        EXPECT_EQ(world.drivingTests[exam].stars, exam + 3);
    EXPECT_EQ(world.drivingTests[0].comment, "考官很耐心");
    EXPECT_EQ(stack().viewControllers().size(), 2) << "what has been said can't be said again";
}

} // namespace
