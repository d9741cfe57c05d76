#include "features/vehicle_business/vehicle_business.h"
#include "features/regions/regions.h"
#include "features/vehicle_business/BhCarManager.h"
#include "platform/Codes.h"
#include "sandbox/Inspections.h"
#include "sandbox/Sessions.h"
#include "tests/support/ScreenTest.h"
#include "ui/Dates.h"

namespace {

const QString savePath = "/vehNsyy/saveReservationInfo", listPath = "/vehNsyy/listResvInfo",
              stationsPath = "/vehNsyy/resvStations", daysPath = "/vehNsyy/resvDuration",
              hoursPath = "/vehNsyy/stationAvalTime", plate = "苏A8Q66D";

struct VehicleBusiness : ScreenTest
{
    sandbox::Inspections &inspections = platform->state<sandbox::Inspections>();

    void begin(BusinessStyle style, const QString &title)
    {
        enter();
        startMapKit();
        putPhoneAt(nanjing);
        go(openVehicleBusiness, style, title);
        ASSERT_TRUE(person.waitFor("请选择需要办理的机动车"));
    }
    void beginInspection()
    {
        begin(BusinessStyle::InspectionBooking, "检验预约");
        person.look("inspection_cars");
        person.pick({plate});
        arriveAt("确认车辆信息");
    }
    void arriveAt(const QString &title) const
    {
        const auto &navigation = static_cast<NavigationController &>(*window->rootViewController());
        ASSERT_TRUE(person.waitUntil([&] { return navigation.top().title() == title; }))
            << navigation.top().title().toStdString();
        person.wait(0.4);
        person.settle();
    }

    void fillIn()
    {
        arriveAt("资料填写");
        person.pick({"车辆类型", "小型、微型载客汽车"});
        person.look("inspection_form");
        person.pick({"燃油类型", "汽油"});
        readQuickly();
        person.pick({"下一步"});
        agreeToNotice();
        arriveAt("预约检测站");
    }
    void chooseDay(const QDate &day) const
    {
        person.scrollTo(QString::number(day.day()));
        person.tap(QString::number(day.day()));
        person.scrollTo("下一步");
        person.pick({"下一步"});
    }
    void typeCaptcha(const QString &placeholder) const
    {
        person.fill(placeholder, platform->state<sandbox::Captchas>().shown.last());
        person.pick({"确定"});
    }
    /// One whose number shows only once in the calendars.
    QDate openDay() const
    {
        int ahead = 7;
        while (!sandbox::Inspections::isOpen(sandbox::day(ahead)))
            ++ahead;
        return QDate::currentDate().addDays(ahead);
    }
    void chooseHour() const
    {
        arriveAt("预约时间段");
        person.pick({"12:00-13:00", "下一步"});
        arriveAt("确认提交");
    }
};

} // namespace

TEST_F(VehicleBusiness, BooksShowsAndCancelsAnInspection)
{
    beginInspection();
    EXPECT_TRUE(person.sees("南京市"));
    person.look("inspection_car");
    person.doubleTap(Person::middleOf(*person.find("下一步")));
    fillIn();

    person.pick({"下一步"});
    EXPECT_TRUE(person.waitFor("请选择预约检测站"));
    person.look("inspection_stations");
    person.pick({"浦口区浦珠北路148号", "下一步"}); // the other one has the same name
    arriveAt("预约日期");
    person.look("inspection_days");
    chooseDay(openDay());

    arriveAt("预约时间段");
    person.pick({"下一步"});
    EXPECT_TRUE(person.waitFor("请选择检测时间段"));
    person.pick({"10:00-11:00"});
    EXPECT_TRUE(person.waitFor("预约已满"));
    person.pick({"12:00-13:00"});
    person.look("inspection_hours");
    person.pick({"下一步"});

    arriveAt("确认提交");
    EXPECT_TRUE(person.sees(weekdayString(openDay())));
    person.look("inspection_confirm");
    for (const char *other : {"苏B1", "苏B2", "苏B3"})
        inspections.book({other, "3201012", dateToDefaultStr(openDay()), 12});
    typeCaptcha("请输入图片验证码");
    EXPECT_TRUE(person.waitFor("该时间段预约已满，请选择其他时间段"));
    top().back();
    arriveAt("预约时间段");
    person.look("inspection_hours_filled");
    person.pick({"下一步"});
    EXPECT_TRUE(person.waitFor("请选择检测时间段"));
    person.pick({"13:00-14:00", "下一步"});
    arriveAt("确认提交");
    typeCaptcha("请输入图片验证码");
    arriveAt("检验预约");
    person.look("inspection_booked");
    const sandbox::InspectionBooking *booked = inspections.bookingOf(plate);
    ASSERT_TRUE(booked);
    EXPECT_EQ(booked->station, "3201012");
    EXPECT_EQ(booked->hour, 13);

    person.pick({"预约结果"});
    ASSERT_TRUE(person.waitFor("预约成功"));
    const auto shownCode = [this] { return readCode(person.look(), CodeKind::Square); };
    EXPECT_TRUE(person.waitUntil([&] { return shownCode() == "NSYY:" + booked->number; })) << shownCode().toStdString();
    person.look("inspection_bookings");
    person.pick({"取消预约"});
    arriveAt("取消预约");
    person.look("inspection_cancel");
    const int loads = platform->count(listPath);
    typeCaptcha("请输入验证码");
    arriveAt("预约结果");
    EXPECT_FALSE(inspections.bookingOf(plate));
    EXPECT_TRUE(person.waitFor("浦口区浦珠北路148号")) << "among those that were cancelled";
    EXPECT_EQ(platform->count(listPath), loads + 1);
    person.look("inspection_cancelled");
    person.pick({"已完成"});
    EXPECT_TRUE(person.waitFor("完成检验"));
    person.pick({"已预约"});
    EXPECT_TRUE(person.waitFor("您好，暂无您查询的信息。"));

    top().back();
    arriveAt("检验预约");
    top().back();
    EXPECT_TRUE(person.waitFor("请选择需要办理的机动车")) << "not the form, which would book again";
}

TEST_F(VehicleBusiness, BooksInTheAreaThatShows)
{
    platform->answerWith(
        "/vehNsyy/selNsyyArea",
        QJsonObject{{"distSupport", true}, {"fzjglist", QJsonObject{{"苏E", "苏州市"}, {"苏F", "南通市"}}}});
    beginInspection();
    EXPECT_TRUE(person.sees("苏州市"));
    person.pick({"下一步"});
    fillIn();
    EXPECT_TRUE(person.sees("苏州新区机动车检测站"));
}

TEST_F(VehicleBusiness, CancelsABookingAtAnotherOffice)
{
    inspections.book({plate, "3205011", sandbox::day(7), 12});
    beginInspection();
    EXPECT_TRUE(person.sees("南京市"));
    person.pick({"预约结果"});
    ASSERT_TRUE(person.waitFor("高新区金枫路233号"));
    person.pick({"取消预约"});
    arriveAt("取消预约");
    typeCaptcha("请输入验证码");
    arriveAt("预约结果");
    EXPECT_FALSE(inspections.bookingOf(plate));
}

TEST_F(VehicleBusiness, ShowsWhatBecameOfABookingThatCanNoLongerBeCancelled)
{
    inspections.book({plate, "3201011", sandbox::day(7), 12});
    beginInspection();
    person.pick({"预约结果", "取消预约"});
    arriveAt("取消预约");
    inspections.bookingOf(plate)->state = sandbox::InspectionBooking::Inspected;
    typeCaptcha("请输入验证码");
    EXPECT_TRUE(person.waitFor("未查询到该预约"));
    top().back();
    EXPECT_TRUE(person.waitFor("您好，暂无您查询的信息。"));
}

TEST_F(VehicleBusiness, OffersOnlyWhatIsKnown)
{
    beginInspection();
    person.pick({"下一步"});
    FixReply found;
    setPositionProvider([&](const FixReply &reply) { found = reply; });
    platform->refuse(stationsPath);
    fillIn();
    EXPECT_FALSE(person.sees("下一步"));
    platform->allow(stationsPath);
    person.pick({"加载失败，点击重新加载"});
    ASSERT_TRUE(person.waitFor("江宁区将军大道66号"));
    EXPECT_FALSE(person.sees("定位失败")) << "the phone is still looking";
    person.look("inspection_locating");
    found({.position = nanjing});
    EXPECT_TRUE(person.waitFor("14.40km"));

    person.pick({"江宁区将军大道66号", "下一步"});
    arriveAt("预约日期");
    platform->refuse(hoursPath);
    chooseDay(openDay());
    arriveAt("预约时间段");
    ASSERT_TRUE(person.waitFor("加载失败，点击重新加载"));
    EXPECT_FALSE(person.sees("安达机动车检测站")) << "below the picture";
    person.look("inspection_hours_failed");
    platform->allow(hoursPath);
    person.pick({"加载失败，点击重新加载"});
    EXPECT_TRUE(person.waitFor("12:00-13:00"));
    EXPECT_TRUE(person.sees("安达机动车检测站"));
}

TEST_F(VehicleBusiness, SaysWhyNothingCanBeBooked)
{
    beginInspection();
    platform->answerWith("/vehNsyy/checkStatus", QJsonArray());
    person.pick({"下一步"});
    EXPECT_TRUE(person.waitFor("数据未知错误"));
    platform->answerWith("/vehNsyy/checkStatus",
                         QJsonArray{QJsonObject{{"isValidated", "0"}, {"vehStatus", "车辆已被锁定"}}});
    person.pick({"下一步"});
    EXPECT_TRUE(person.waitFor("车辆已被锁定"));
    platform->allow("/vehNsyy/checkStatus");

    platform->refuse("/vehNsyy/mainBus");
    person.pick({"下一步"});
    arriveAt("资料填写");
    platform->answerWith("/vehNsyy/mainBus", QJsonObject());
    person.pick({"驱动类型"}); // asks once more
    person.pick({"驱动类型"});
    EXPECT_TRUE(person.waitFor("请先选择车辆类型"));
    person.pick({"燃油类型"});
    EXPECT_TRUE(person.waitFor("所选区域燃油类型列表为空"));
    person.pick({"下一步"});
    EXPECT_TRUE(person.waitFor("请选择车辆类型"));
    top().back();
    EXPECT_TRUE(person.waitFor("请选择需要办理的机动车"));
}

TEST_F(VehicleBusiness, TellsOfABookingWhoseAnswerGotLost)
{
    beginInspection();
    person.pick({"下一步"});
    fillIn();
    platform->refuse(daysPath);
    person.pick({"江宁区将军大道66号", "下一步"});
    arriveAt("预约日期");
    platform->allow(daysPath);
    person.pick({"加载失败，点击重新加载"});
    ASSERT_TRUE(person.waitFor("当前预约范围"));
    chooseDay(openDay());
    chooseHour();
    platform->cutOff(savePath);
    typeCaptcha("请输入图片验证码");
    EXPECT_TRUE(person.waitFor("请先到“检验预约”的“预约结果”核实"));
    person.tap("确定");
    EXPECT_TRUE(inspections.bookingOf(plate));

    // What was chosen there must not go along to another day.
    top().back();
    top().back();
    arriveAt("预约日期");
    person.scrollTo("下一步");
    person.pick({"下一步"});
    arriveAt("预约时间段");
    person.pick({"下一步"});
    EXPECT_TRUE(person.waitFor("请选择检测时间段"));
}

TEST_F(VehicleBusiness, BeginsEachBusiness)
{
    struct Way
    {
        BusinessStyle style;
        const char *title, *notice, *form;
    };
    for (const Way &way :
         {Way{BusinessStyle::PlateReplacement, "补换号牌", "补换号牌业务须知", "资料填写"},
          {BusinessStyle::PermitReplacement, "补换行驶证", "补换行驶证业务须知", "资料填写"},
          {BusinessStyle::StickerReplacement, "补合格标志", "补合格标志业务须知", "提交保险资料"},
          {BusinessStyle::VehicleContactChange, "机动车变更联系方式", "机动车变更联系方式业务须知", {}}}) {
        SCOPED_TRACE(way.title);
        begin(way.style, way.title);
        person.pick({"苏E7W208"});
        EXPECT_TRUE(person.waitFor("非本人机动车，请去服务网点办理。"));
        readQuickly();
        person.pick({plate});
        arriveAt(way.notice);
        agreeToNotice();
        if (way.form) {
            arriveAt("确认车辆信息");
            EXPECT_TRUE(person.sees("小型汽车"));
            EXPECT_FALSE(person.sees("预约结果"));
            person.pick({"下一步"});
            arriveAt(way.form);
            top().back();
            arriveAt("确认车辆信息");
            top().back();
            EXPECT_TRUE(person.waitFor("请选择需要办理的机动车")) << "past the notice";
        }
        stack().popToRoot(false);
    }
}

TEST(InspectionBookings, AreSortedByWhatBecameOfThem)
{
    using Status = CarCheckoutAppointmentModel::Status;
    const struct
    {
        const char *booking, *inspection;
        Status status;
    } cases[] = {{"1", "0", Status::Booked},     {"-2", "0", Status::Booked},   {"-1", "0", Status::Cancelled},
                 {"-1", "2", Status::Cancelled}, {"1", "1", Status::Inspected}, {"-2", "2", Status::Inspected},
                 {"1", "3", Status::Missed},     {"0", "0", Status::Unknown},   {"1", "", Status::Unknown}};
    for (const auto &[booking, inspection, status] : cases)
        EXPECT_EQ((CarCheckoutAppointmentModel{.ZT = booking, .JYBJ = inspection}.status()), status)
            << booking << ' ' << inspection;
}
