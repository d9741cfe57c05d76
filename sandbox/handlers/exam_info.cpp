#include "sandbox/Drawings.h"
#include "sandbox/Handler.h"
#include "sandbox/World.h"

namespace sandbox {

// What cities publish about driving tests: plans, sites, routes, examiners.
namespace {

// The others publish nothing yet.
const QMap<QString, QString> cities = {
    {"苏A", "南京"}, {"苏B", "无锡"}, {"苏E", "苏州"}, {"浙A", "杭州"}, {"粤B", "深圳"}};

struct Site
{
    const char *name, *address, *classes;
    double longitude, latitude;
    bool hasRoad; // for the exams in driving
};

constexpr Site sites[] = {
    {"车管所考试中心", "大明路131号", "A1 A2 A3 B1 B2 C1 C2", 118.81, 31.99, true},
    {"城东机动车驾驶人综合考试中心", "仙林大道18号", "B1 B2 C1 C2", 118.93, 32.10, true},
    {"城南考场", "将军大道166号", "C1 C2", 118.79, 31.88, true},
    {"城西考场", "江东中路303号", "C1 C2", 118.73, 32.00, true},
    {"城北考场", "燕江路201号", "C1 C2", 118.80, 32.14, false},
    {"开发区考场", "新港大道82号", "C1 C2", 118.88, 32.15, false},
    {"江宁考场", "上元大街528号", "C1 C2", 118.84, 31.95, false},
    {"溧水考场", "珍珠南路99号", "C1 C2", 119.02, 31.65, false},
};

struct Subject
{
    QString code, name;
    bool onRoad;
};

const QList<Subject> subjects = {{"1", "科目一", false},
                                 {"2", "科目二", true},
                                 {"3", "科目三 道路驾驶技能考试", true},
                                 {"4", "科目三 安全文明常识考试", false}};

QString codeOf(const Site &site, const QString &office)
{
    return office + serial(int(&site - sites) + 1, 3);
}

QString nameOf(const Site &site, const QString &office)
{
    return cities[office] + site.name;
}

QList<const Site *> sitesFor(const QString &subject)
{
    const auto known = std::ranges::find(subjects, subject, &Subject::code);
    QList<const Site *> found;
    if (known != subjects.end())
        for (const Site &site : sites)
            if (site.hasRoad || !known->onRoad)
                found << &site;
    return found;
}

Answer subjectsAndSites(Call &call)
{
    const QString office = call.text("fzjg");
    QJsonArray list;
    if (cities.contains(office))
        for (const Subject &subject : subjects) {
            QJsonArray where;
            for (const Site *site : sitesFor(subject.code))
                where += QJsonObject{{"kcdddh", codeOf(*site, office)}, {"kcmc", nameOf(*site, office)}};
            list += QJsonObject{{"kskmbh", subject.code}, {"kskmmc", subject.name}, {"kcs", where}};
        }
    return QJsonObject{{"kskms", list}, {"mrkm", "1"}};
}

QJsonObject planOf(const Site &site, const QString &office, int daysFromNow)
{
    constexpr int seats = 40;
    const QStringList hours = {"08:30-10:00", "10:00-11:30", "13:30-15:00",
                               "15:00-16:30", "16:30-17:30", "18:30-20:00"};
    QJsonArray slots;
    int wanted = 0;
    for (int slot = 0; slot < 2 + daysFromNow % 5; ++slot) {
        const int applicants = (daysFromNow * 7 + slot * 13 + int(&site - sites) * 5) % 55;
        wanted += applicants;
        slots += QJsonObject{{"ccmc", QString("第%1场 %2").arg(slot + 1).arg(hours[slot])},
                             {"ksrs", QString::number(seats)},
                             {"yyrs", QString::number(applicants)}};
    }
    return {{"ksdddh", codeOf(site, office)},  {"ksdd", nameOf(site, office)},
            {"ksrq", day(daysFromNow)},        {"ksrs", QString::number(seats * slots.size())},
            {"yyrs", QString::number(wanted)}, {"ccs", slots}};
}

// Four weeks are planned. The next three days can't be booked any more, which leaves 200 plans for an exam in theory.
Answer plans(Call &call)
{
    constexpr int daysPlanned = 28, daysClosed = 3;
    const QString office = call.text("fzjg"), site = call.text("ksdddh"), licence = call.text("kscx");
    QList<QJsonObject> found;
    for (int days = 1; days <= daysPlanned && cities.contains(office); ++days) {
        const bool isClosed = days <= daysClosed;
        if (day(days) < call.text("kssj") || day(days) > call.text("jssj") || isClosed != (call.text("zt") == u"2"))
            continue;
        for (const Site *where : sitesFor(call.text("kskmbh")))
            if ((site.isEmpty() || site == codeOf(*where, office)) && QString(where->classes).contains(licence))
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
    if (cities.contains(office))
        for (const Site *site : sitesFor(call.text("kskm")))
            found << QJsonObject{
                {"kcmc", nameOf(*site, office)}, {"kkcx", site->classes}, {"xh", codeOf(*site, office)}};
    return json::write(call.paged(found));
}

Answer sitePage(Call &call)
{
    const QString office = call.office();
    for (const Site &site : sites)
        if (call.text("xh") == codeOf(site, office))
            return QJsonObject{
                {"html", phonePage(QString("<h3>%1</h3><p>地址：%2<br>考试车型：%3<br>开放时间：工作日 8:30-17:00</p>")
                                       .arg(nameOf(site, office), site.address, site.classes))}};
    return nothingFound();
}

const QStringList roads = {"仙林大道", "江东中路", "宏运大道", "燕江路",   "浦滨路", "沿江大道",
                           "玉兰路",   "永阳大道", "紫东路",   "龙眠大道", "芝山路", "天元路"};

Answer publishedRoutes(Call &call)
{
    const QString office = call.office();
    QList<QJsonObject> found;
    for (int route = 0; route < roads.size() && cities.contains(office); ++route)
        found << QJsonObject{
            {"xlmc", QString("%1自学直考%2号线（%3）").arg(cities[office]).arg(route + 1).arg(roads[route])},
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
    for (int person = 0; person < count && cities.contains(call.office()); ++person) {
        QJsonObject examiner{{"xm", names[person % names.size()]}, {"zkcx", person % 3 ? "C1 C2" : sites[0].classes}};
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
    for (const Site *site : sitesFor(call.text("kskm")))
        if (asked.isEmpty() || asked == codeOf(*site, office))
            found += QJsonObject{{"wddm", codeOf(*site, office)},
                                 {"wdmc", nameOf(*site, office)},
                                 {"lxdz", site->address},
                                 {"lxdh", "025-84422001"},
                                 {"gzsjfw", "工作日 8:30-17:00"},
                                 {"ywfwms", "驾驶人考试"},
                                 {"gps", QString("%1,%2").arg(site->longitude).arg(site->latitude)}};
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
