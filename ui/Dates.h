// Dates as texts and back. A text that doesn't match its format gives an invalid date.
#pragma once

#include <QDateTime>
#include <QString>

QDateTime dateFromString(const QString &text, const QString &format = "yyyy-MM-dd HH:mm:ss");
QDate dateSimpleFromString(const QString &text); // "yyyy-MM-dd"

QString stringFromDate(const QDateTime &date, const QString &format);
QString dateToDefaultStr(const QDate &date); // "yyyy-MM-dd"

/// A date text in another format; none when it doesn't match the first.
QString getDateStringByFormat(const QString &text, const QString &format, const QString &toFormat);

int getYear(const QDate &date);
int getMonth(const QDate &date);
int getDay(const QDate &date);
QDate dateafterMonth(const QDate &date, int months);
QDate endOfMonth(const QDate &date);

QString weekdayString(const QDate &date);     // "星期天" to "星期六"
QString convertToWeekday(const QString &day); // "周日" to "周六", for a "yyyy-MM-dd" text
