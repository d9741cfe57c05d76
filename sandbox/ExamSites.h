#pragma once

#include <QtCore/QJsonObject>
#include <QtCore/QList>
#include <QtCore/QMap>

// Where driving tests take place, and what is planned there.
namespace sandbox {

// By their issuing offices. The others have nothing to publish yet.
const QMap<QString, QString> &examCities();

struct ExamSubject
{
    QString code, name;
    bool onRoad;
};
const QList<ExamSubject> &examSubjects();
QString subjectName(const QString &code);

struct ExamSite
{
    const char *name, *address, *classes;
    double longitude, latitude;
    bool hasRoad; // for the exams in driving
    const char *area;

    // Every city has the same ones.
    QString codeIn(const QString &office) const;
    QString nameIn(const QString &office) const;
    QString position() const;
};
QList<const ExamSite *> sitesFor(const QString &subject);
const ExamSite *examSite(const QString &code);

// One of a day's exams.
struct ExamSession
{
    QString code, name;
    int applicants, seats;
};
QList<ExamSession> sessionsAt(const ExamSite &site, int daysFromNow);
// A week from now all seats are gone.
bool isFull(int daysFromNow);

} // namespace sandbox
