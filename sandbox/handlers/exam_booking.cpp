#include "sandbox/Drawings.h"
#include "sandbox/ExamSites.h"
#include "sandbox/Handler.h"
#include "sandbox/World.h"

// Driving tests: booked at home or out of town, cancelled, evaluated.
namespace sandbox {

namespace {

constexpr int firstDay = 4, lastDay = 33, mostSessions = 3;
const QString learner = "320106198511234023";

// The city that a learner's latest check was about. What follows out of town names none.
struct ChosenCities
{
    QMap<QString, QString> byUser;
};

QJsonObject city(const QString &office)
{
    return {{"fzjg", office}, {"fzjgStr", examCities()[office] + "市"}};
}

QString homeOf(const Call &call)
{
    return call.state<World>().accounts[call.user].record.fzjg;
}

QStringList openCities(const Call &call)
{
    return call.user == learner ? QStringList{"苏B", "苏E"} : QStringList();
}

// Bookings

QList<DrivingTest> bookingsOf(const Call &call)
{
    QList<DrivingTest> found;
    for (const DrivingTest &test : call.state<World>().drivingTests)
        if (test.user == call.user && test.satOn.isEmpty())
            found << test;
    return found;
}

bool isBooked(const Call &call, const QString &subject)
{
    return std::ranges::count(bookingsOf(call), subject, &DrivingTest::subject) > 0;
}

// What the system settles on, once it has.
DrivingTest::Session sessionOf(const DrivingTest &test)
{
    const ExamSession planned = sessionsAt(*examSite(test.site), firstDay).first();
    return test.sessions.value(0, {day(firstDay), planned.code, planned.name});
}

QString areaCode(const ExamSite &site, const QString &office)
{
    return office + (QString(site.area) == u"主城考区" ? "01" : "02");
}

QJsonObject bookingOf(const Call &call, const DrivingTest &test)
{
    const Application *application = call.state<World>().application(test.number);
    const bool isDone = application && application->isDone();
    const ExamSite &site = *examSite(test.site);
    const DrivingTest::Session session = sessionOf(test);
    QJsonArray wanted;
    for (const DrivingTest::Session &one : test.sessions)
        wanted += QJsonObject{{"kscc", one.code}, {"ksccmc", one.name}, {"sqykrq", one.day}};
    QJsonObject answer{{"bs", isDone             ? 2
                              : test.isOutOfTown ? 3
                                                 : 1},
                       {"cancancle", !isDone},
                       {"lsh", application ? application->officeNumber() : QString()},
                       {"wwlsh", test.number},
                       {"kskm", test.subject},
                       {"kskmmc", subjectName(test.subject)},
                       {"ksfs", test.isByArea ? "2" : "1"},
                       {"ksdd", test.isByArea && !isDone ? "" : test.site},
                       {"ksddmc", site.nameIn(test.office)},
                       {"ksqy", areaCode(site, test.office)},
                       {"ksqymc", examCities()[test.office] + site.area},
                       {"fzjg", homeOf(call)},
                       {"yyfzjg", test.office},
                       {"yyfs", test.sessions.isEmpty() ? "0" : "1"},
                       {"sqsj", application ? application->filedAt : timestamp()},
                       {"netDrvPreasignApplyVos", wanted}};
    if (isDone) {
        answer["yyrq"] = session.day;
        answer["ykrq"] = session.day;
        answer["kscc"] = session.code;
        answer["ksccmc"] = session.name;
    }
    return answer;
}

QJsonObject check(const Call &call, const QString &office)
{
    const QList<DrivingTest> bookings = bookingsOf(call);
    QJsonArray list;
    for (const DrivingTest &test : bookings)
        list += bookingOf(call, test);
    const bool isAnyLeft = bookings.size() < examSubjects().size();
    return {{"direction", bookings.isEmpty() ? "1" : isAnyLeft ? "4" : "2"}, {"fzjg", office}, {"yyResult", list}};
}

Answer cities(Call &call)
{
    QJsonArray others, sat;
    for (const QString &office : openCities(call))
        others += city(office);
    for (const DrivingTest &test : call.state<World>().drivingTests)
        if (test.user == call.user && !test.satOn.isEmpty() && test.stars == 0)
            sat += QJsonObject{{"kskmStr", subjectName(test.subject)}, {"ykrq", test.satOn}, {"wwlsh", test.number}};
    return QJsonObject{{"bdfzjg", city(homeOf(call))}, {"ydcityList", others}, {"items", sat}};
}

Answer checkAtHome(Call &call)
{
    return check(call, homeOf(call));
}

Answer checkOutOfTown(Call &call)
{
    const QString office = call.text("ydfzjg");
    if (!openCities(call).contains(office))
        return refused("该城市暂不受理异地预约");
    call.state<ChosenCities>().byUser[call.user] = office;
    return check(call, office);
}

// The way to a booking. Out of town it begins with a check, or leads nowhere.

QString cityOf(const Call &call, bool isOutOfTown)
{
    return isOutOfTown ? call.state<ChosenCities>().byUser.value(call.user) : homeOf(call);
}

template<auto answer, bool isOutOfTown>
Answer inCity(Call &call)
{
    const QString office = cityOf(call, isOutOfTown);
    return office.isEmpty() ? refused("请先选择预约城市") : answer(call, office, isOutOfTown);
}

Answer details(Call &call, const QString &, bool)
{
    const BaseUserLoginResultDataUserInfo &user = call.state<World>().accounts[call.user].record;
    return QJsonObject{{"xm", user.xm}, {"sfzmmc", "居民身份证"}, {"sfzmhm", user.sfzmhm}, {"sjhm", user.sjhm},
                       {"zjcx", "C1"},  {"zjcxmc", "小型汽车"},   {"ksyy", "初次申领"}};
}

QJsonObject siteRecord(const ExamSite &site, const QString &office)
{
    return {{"kcdddh", site.codeIn(office)},
            {"kcmc", site.nameIn(office)},
            {"lxdz", site.address},
            {"lxdh", "025-84422001\n025-84422002"},
            {"gps", site.position()}};
}

QJsonArray areasFor(const QString &subject, const QString &office)
{
    QMap<QString, QJsonObject> areas;
    for (const ExamSite *site : sitesFor(subject)) {
        const QString code = areaCode(*site, office);
        QJsonArray members = areas[code]["sites"].toArray();
        members += siteRecord(*site, office);
        areas[code] = {{"ksqy", code}, {"ksqymc", examCities()[office] + site->area}, {"sites", members}};
    }
    return json::write(areas.values()).toArray();
}

// At home one chooses a site or an area. Of the other cities one books sites, the other areas.
Answer modes(Call &call, const QString &office, bool isOutOfTown)
{
    QJsonArray subjects;
    for (const ExamSubject &subject : examSubjects()) {
        if (isBooked(call, subject.code))
            continue;
        QJsonArray where;
        for (const ExamSite *site : sitesFor(subject.code))
            where += siteRecord(*site, office);
        subjects += QJsonObject{{"sysCodeVo", QJsonObject{{"dmz", subject.code}, {"dmsm1", subject.name}}},
                                {"ksddlist", where},
                                {"ksqylist", areasFor(subject.code, office)}};
    }
    return QJsonObject{{"ksddinfos", subjects},
                       {"time", QJsonObject{{"mintime", day(firstDay)}, {"maxtime", day(lastDay)}}},
                       {"sfxzksdd", !isOutOfTown       ? "3"
                                    : office == u"苏B" ? "1"
                                                       : "2"}};
}

// Of an area the first site stands for all, and of an area out of town, which no request names, the city's first.
const ExamSite *siteOf(const Call &call, const QString &office)
{
    const QString site = call.text("ksdd"), area = call.text("ksqy");
    if (!site.isEmpty())
        return examSite(site);
    for (const ExamSite *one : sitesFor(call.text("kskm")))
        if (area.isEmpty() || areaCode(*one, office) == area)
            return one;
    return nullptr;
}

Answer calendar(Call &call, const QString &office, bool)
{
    const ExamSite *site = siteOf(call, office);
    if (!site || subjectName(call.text("kskm")).isEmpty())
        return nothingFound();
    QJsonArray days;
    for (int ahead = firstDay; ahead <= lastDay; ++ahead) {
        QJsonArray sessions;
        for (const ExamSession &session : isFull(ahead) ? QList<ExamSession>() : sessionsAt(*site, ahead))
            sessions += QJsonObject{
                {"jhxh", QStringList{site->codeIn(office), call.text("kskm"), day(ahead), session.code}.join('/')},
                {"kscc", session.code},
                {"ksccMc", session.name},
                {"kkrs", QString::number(session.seats)},
                {"sqrs", QString::number(session.applicants)},
                {"kscczt", session.applicants < session.seats ? "1" : "2"}};
        days += QJsonObject{{"ksrq", day(ahead)}, {"grids", sessions}};
    }
    return QJsonObject{
        {"sortingNum", "1286"}, {"maxyycc", QString::number(mostSessions)}, {"beforeTime", "3"}, {"ksccTable", days}};
}

// A plan's number says all about it.
bool addSession(DrivingTest &test, const QString &plan)
{
    const QStringList parts = plan.split('/');
    const ExamSite *site = examSite(parts.value(0));
    const int ahead = int(QDate::currentDate().daysTo(QDate::fromString(parts.value(2), "yyyy-MM-dd")));
    if (parts.size() != 4 || !site || ahead < firstDay || ahead > lastDay || isFull(ahead))
        return false;
    test.site = parts[0];
    test.subject = parts[1];
    for (const ExamSession &session : sessionsAt(*site, ahead))
        if (session.code == parts[3])
            test.sessions << DrivingTest::Session{parts[2], session.code, session.name};
    return true;
}

Answer save(Call &call, const QString &office, bool isOutOfTown)
{
    if (!call.hasSmsCode())
        return refused("手机验证码错误");
    DrivingTest test{.user = call.user, .subject = call.text("kskm"), .office = office, .isOutOfTown = isOutOfTown};
    const QJsonValue sent = call.data["ykrqAndkscc"];
    const QStringList plans = isOutOfTown ? sent.toString().split('#') : sent.toVariant().toStringList();
    if (plans.size() > mostSessions || !std::ranges::all_of(plans, [&](auto &plan) { return addSession(test, plan); }))
        return refused("该场次已不能预约，请重新选择");
    test.isByArea = isOutOfTown ? office == u"苏E" : call.text("ksfs") == u"2";
    if (plans.isEmpty())
        if (const ExamSite *site = siteOf(call, office); site && call.text("yyfs") == u"0")
            test.site = site->codeIn(office);
    if (test.site.isEmpty() || subjectName(test.subject).isEmpty())
        return refused("请选择考试场次");
    if (isBooked(call, test.subject))
        return refused("您已预约该科目");
    auto &world = call.state<World>();
    test.number = world.file({.user = call.user,
                              .office = office,
                              .function = isOutOfTown ? "2021" : "2016",
                              .name = "考试预约",
                              .detail = test.subject});
    world.drivingTests << test;
    return QJsonValue(test.number);
}

// Cancelling

Answer mayCancel(Call &call)
{
    return bookingsOf(call).isEmpty() ? refused("您没有可以取消的考试预约") : Answer(QJsonObject{{"ywmc", "取消预约"}});
}

Answer cancel(Call &call)
{
    auto &world = call.state<World>();
    const QString number = call.text("wwlsh");
    if (!call.hasSmsCode())
        return refused("手机验证码错误");
    const auto isIt = [&](const DrivingTest &test) {
        return test.user == call.user && test.number == number && test.satOn.isEmpty();
    };
    if (world.drivingTests.removeIf(isIt) == 0)
        return refused("没有查询到该预约");
    const auto application = std::ranges::find(world.applications, number, &Application::number);
    application->returned = "考试预约已取消";
    return {};
}

// Evaluations and vouchers

Answer evaluate(Call &call)
{
    for (const QJsonValue &one : call.data["pjList"].toArray())
        for (DrivingTest &test : call.state<World>().drivingTests)
            if (test.user == call.user && test.number == json::text(one["wwlsh"])) {
                test.stars = json::text(one["myd"]).toInt();
                test.comment = json::text(one["pjyj"]);
            }
    return {};
}

Answer voucher(Call &call)
{
    const auto &world = call.state<World>();
    for (const DrivingTest &test : world.drivingTests) {
        const Application *application = world.application(test.number);
        if (test.user != call.user || !application || application->officeNumber() != call.text("lsh"))
            continue;
        const DrivingTest::Session session = sessionOf(test);
        return QJsonObject{{"yzmc", examCities()[test.office] + "市公安局交通管理局车辆管理所"},
                           {"kskm", subjectName(test.subject)},
                           {"lsh", call.text("lsh")},
                           {"xm", world.accounts[call.user].record.xm},
                           {"sfzmhm", call.user},
                           {"zkzmbh", "320100240001688"},
                           {"kscx", "C1"},
                           {"ksrq", test.satOn.isEmpty() ? session.day : test.satOn},
                           {"ksdd", examSite(test.site)->nameIn(test.office)},
                           {"kscc", session.name}};
    }
    return nothingFound();
}

Answer voucherCode(Call &call)
{
    return Answer::picture(png(codePicture(call.text("lsh") + '#' + call.text("kskm"), 400)));
}

const Handler handlers[] = {
    {"/ydyy/getyycity", cities},
    {"/yy/initYyQuery", checkAtHome},
    {"/ydyy/checkydyy", checkOutOfTown},
    {"/yy/comfirmInfo", inCity<details, false>},
    {"/ydyy/comfirmInfo", inCity<details, true>},
    {"/yy/getExamModeInfo", inCity<modes, false>},
    {"/ydyy/getYdExamModeInfo", inCity<modes, true>},
    {"/yy/getExamDetailInfo", inCity<calendar, false>},
    {"/ydyy/getYdExamDetailInfo", inCity<calendar, true>},
    {"/yy/saveDrvZdYy", inCity<save, false>},
    {"/ydyy/saveYdZdKsyy", inCity<save, true>},
    {"/qxyy/initQxyyQuery", mayCancel},
    {"/qxyy/yd/initQxyyQuery", mayCancel},
    {"/qxyy/saveDrvQxyy", cancel},
    {"/qxyy/yd/saveDrvQxyy", cancel},
    {"/yy/commitpjxx", evaluate},
    {"/process/preaprint", voucher},
    {"/process/preaQCode", voucherCode},
};

} // namespace

} // namespace sandbox
