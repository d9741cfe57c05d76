#include "sandbox/Drawings.h"
#include "sandbox/ExamSites.h"
#include "sandbox/Handler.h"
#include "sandbox/World.h"

namespace sandbox {

// What cities publish about driving tests: plans, sites, routes, examiners.
namespace {

Answer subjectsAndSites(Call &call)
{
    const QString office = call.text("fzjg");
    QJsonArray list;
    if (examCities().contains(office))
        for (const ExamSubject &subject : examSubjects()) {
            QJsonArray where;
            for (const ExamSite *site : sitesFor(subject.code))
                where += QJsonObject{{"kcdddh", site->codeIn(office)}, {"kcmc", site->nameIn(office)}};
            list += QJsonObject{{"kskmbh", subject.code}, {"kskmmc", subject.name}, {"kcs", where}};
        }
    return QJsonObject{{"kskms", list}, {"mrkm", "1"}};
}

QJsonObject planOf(const ExamSite &site, const QString &office, int daysFromNow)
{
    const QList<ExamSession> sessions = sessionsAt(site, daysFromNow);
    QJsonArray slots;
    int seats = 0, wanted = 0;
    for (const ExamSession &session : sessions) {
        seats += session.seats;
        wanted += session.applicants;
        slots += QJsonObject{{"ccmc", session.name},
                             {"ksrs", QString::number(session.seats)},
                             {"yyrs", QString::number(session.applicants)}};
    }
    return {{"ksdddh", site.codeIn(office)},  {"ksdd", site.nameIn(office)},     {"ksrq", day(daysFromNow)},
            {"ksrs", QString::number(seats)}, {"yyrs", QString::number(wanted)}, {"ccs", slots}};
}

// Four weeks are planned. The next three days can't be booked any more, which leaves 200 plans for an exam in theory.
Answer plans(Call &call)
{
    constexpr int daysPlanned = 28, daysClosed = 3;
    const QString office = call.text("fzjg"), site = call.text("ksdddh"), licence = call.text("kscx");
    QList<QJsonObject> found;
    for (int days = 1; days <= daysPlanned && examCities().contains(office); ++days) {
        const bool isClosed = days <= daysClosed;
        if (day(days) < call.text("kssj") || day(days) > call.text("jssj") || isClosed != (call.text("zt") == u"2"))
            continue;
        for (const ExamSite *where : sitesFor(call.text("kskmbh")))
            if ((site.isEmpty() || site == where->codeIn(office)) && QString(where->classes).contains(licence))
                found << planOf(*where, office, days);
    }
    Answer answer = json::write(call.paged(found));
    answer.members["totalCount"] = QString::number(found.size());
    return answer;
}

Answer publishedSites(Call &call)
{
    const QString office = call.office();
    QList<QJsonObject> found;
    if (examCities().contains(office))
        for (const ExamSite *site : sitesFor(call.text("kskm")))
            found << QJsonObject{{"kcmc", site->nameIn(office)}, {"kkcx", site->classes}, {"xh", site->codeIn(office)}};
    return json::write(call.paged(found));
}

Answer sitePage(Call &call)
{
    const QString office = call.office();
    const ExamSite *site = examSite(call.text("xh"));
    if (site && call.text("xh") == site->codeIn(office))
        return QJsonObject{
            {"html", phonePage(QString("<h3>%1</h3><p>地址：%2<br>考试车型：%3<br>开放时间：工作日 8:30-17:00</p>")
                                   .arg(site->nameIn(office), site->address, site->classes))}};
    return nothingFound();
}

const QStringList roads = {"仙林大道", "江东中路", "宏运大道", "燕江路",   "浦滨路", "沿江大道",
                           "玉兰路",   "永阳大道", "紫东路",   "龙眠大道", "芝山路", "天元路"};

Answer publishedRoutes(Call &call)
{
    const QString office = call.office();
    QList<QJsonObject> found;
    for (int route = 0; route < roads.size() && examCities().contains(office); ++route)
        found << QJsonObject{
            {"xlmc", QString("%1自学直考%2号线（%3）").arg(examCities()[office]).arg(route + 1).arg(roads[route])},
            {"zjcx", "C1 C2"},
            {"xh", serial(route, 4)}};
    return json::write(call.paged(found));
}

Answer routePage(Call &call)
{
    const QString road = roads.value(call.text("xh").toInt());
    return QJsonObject{
        {"html", phonePage("<h3>" + road +
                           "</h3><p>允许学习时间：工作日 9:00-16:00，20:00-22:00。请随车携带学习驾驶证明。</p>")}};
}

// One has no photo, one no number.
Answer examiners(Call &call)
{
    const QStringList names = {"赵志强", "钱文静", "孙立军", "李秀兰", "周海涛", "吴敏"};
    constexpr int count = 26, withoutPhoto = 2, withoutNumber = 3;
    QList<QJsonObject> found;
    for (int person = 0; person < count && examCities().contains(call.office()); ++person) {
        QJsonObject examiner{{"xm", names[person % names.size()]},
                             {"zkcx", person % 3 ? "C1 C2" : sitesFor("1").first()->classes}};
        if (person != withoutNumber)
            examiner["jh"] = "0100" + serial(person * 37 + 11, 4);
        if (person != withoutPhoto)
            examiner["zplj"] = QString("http://%1/app/exam/portrait?person=%2").arg(call.host).arg(person);
        found << examiner;
    }
    return json::write(call.paged(found));
}

Answer portrait(Call &call)
{
    return Answer::file(png(drawPortrait(call.text("person").toInt())));
}

Answer sitesOnMap(Call &call)
{
    const QString office = call.office(), asked = call.text("ksdd");
    QJsonArray found;
    for (const ExamSite *site : sitesFor(call.text("kskm")))
        if (asked.isEmpty() || asked == site->codeIn(office))
            found +=
                QJsonObject{{"wddm", site->codeIn(office)}, {"wdmc", site->nameIn(office)},  {"lxdz", site->address},
                            {"lxdh", "025-84422001"},       {"gzsjfw", "工作日 8:30-17:00"}, {"ywfwms", "驾驶人考试"},
                            {"gps", site->position()}};
    return found;
}

const Handler handlers[] = {
    {"/yy/getKmKcList", subjectsAndSites, Access::Open},
    {"/ydyy/getKmKcList", subjectsAndSites, Access::Open},
    {"/yy/getKsgbList", plans, Access::Open},
    {"/ydyy/getKsgbList", plans, Access::Open},
    {"/yy/getKcddMap", sitesOnMap},
    {"/drvpub/kscdlist", publishedSites, Access::Open},
    {"/drvpub/kscdxq", sitePage, Access::Open},
    {"/drvpub/zxzklist", publishedRoutes, Access::Open},
    {"/drvpub/zxzkxq", routePage, Access::Open},
    {"/drvpub/ksylist", examiners, Access::Open},
    {"exam/portrait", portrait, Access::Open},
};

} // namespace

} // namespace sandbox
