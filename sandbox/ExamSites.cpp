#include "sandbox/ExamSites.h"

#include "sandbox/World.h"

namespace sandbox {

static constexpr ExamSite sites[] = {
    {"车管所考试中心", "大明路131号", "A1 A2 A3 B1 B2 C1 C2", 118.81, 31.99, true, "主城考区"},
    {"城东机动车驾驶人综合考试中心", "仙林大道18号", "B1 B2 C1 C2", 118.93, 32.10, true, "主城考区"},
    {"城南考场", "将军大道166号", "C1 C2", 118.79, 31.88, true, "南部考区"},
    {"城西考场", "江东中路303号", "C1 C2", 118.73, 32.00, true, "主城考区"},
    {"城北考场", "燕江路201号", "C1 C2", 118.80, 32.14, false, "主城考区"},
    {"开发区考场", "新港大道82号", "C1 C2", 118.88, 32.15, false, "主城考区"},
    {"江宁考场", "上元大街528号", "C1 C2", 118.84, 31.95, false, "南部考区"},
    {"溧水考场", "珍珠南路99号", "C1 C2", 119.02, 31.65, false, "南部考区"},
};

const QMap<QString, QString> &examCities()
{
    static const QMap<QString, QString> cities = {
        {"苏A", "南京"}, {"苏B", "无锡"}, {"苏E", "苏州"}, {"浙A", "杭州"}, {"粤B", "深圳"}};
    return cities;
}

const QList<ExamSubject> &examSubjects()
{
    static const QList<ExamSubject> subjects = {{"1", "科目一", false},
                                                {"2", "科目二", true},
                                                {"3", "科目三 道路驾驶技能考试", true},
                                                {"4", "科目三 安全文明常识考试", false}};
    return subjects;
}

QString subjectName(const QString &code)
{
    const auto known = std::ranges::find(examSubjects(), code, &ExamSubject::code);
    return known == examSubjects().end() ? QString() : known->name;
}

QString ExamSite::codeIn(const QString &office) const
{
    return office + serial(int(this - sites) + 1, 3);
}

QString ExamSite::nameIn(const QString &office) const
{
    return examCities()[office] + name;
}

QString ExamSite::position() const
{
    return QString("%1,%2").arg(longitude).arg(latitude);
}

QList<const ExamSite *> sitesFor(const QString &subject)
{
    const auto known = std::ranges::find(examSubjects(), subject, &ExamSubject::code);
    QList<const ExamSite *> found;
    if (known != examSubjects().end())
        for (const ExamSite &site : sites)
            if (site.hasRoad || !known->onRoad)
                found << &site;
    return found;
}

const ExamSite *examSite(const QString &code)
{
    const int number = code.mid(2).toInt();
    return number > 0 && number <= int(std::size(sites)) ? &sites[number - 1] : nullptr;
}

QList<ExamSession> sessionsAt(const ExamSite &site, int daysFromNow)
{
    constexpr int seats = 40;
    const QStringList hours = {"08:30-10:00", "10:00-11:30", "13:30-15:00",
                               "15:00-16:30", "16:30-17:30", "18:30-20:00"};
    QList<ExamSession> sessions;
    for (int slot = 0; slot < 2 + daysFromNow % 5; ++slot)
        sessions << ExamSession{
            QString::number(slot + 1), QString("第%1场 %2").arg(slot + 1).arg(hours[slot]),
            isFull(daysFromNow) ? seats : (daysFromNow * 7 + slot * 13 + int(&site - sites) * 5) % 55, seats};
    return sessions;
}

bool isFull(int daysFromNow)
{
    return daysFromNow == 7;
}

} // namespace sandbox
