#include "ui/Dates.h"

namespace {

QString withWeekday(const QString &prefix, const QDate &date, const QString &sunday)
{
    static const QString workdays = "一二三四五六";
    if (!date.isValid())
        return {};
    return prefix + (date.dayOfWeek() == Qt::Sunday ? sunday : workdays.mid(date.dayOfWeek() - 1, 1));
}

} // namespace

QDateTime dateFromString(const QString &text, const QString &format)
{
    return QDateTime::fromString(text, QString(format).replace("SS", "ss")); // both are in use for the seconds
}

QDate dateSimpleFromString(const QString &text)
{
    return QDate::fromString(text, "yyyy-MM-dd");
}

QString stringFromDate(const QDateTime &date, const QString &format)
{
    return date.toString(format);
}

QString dateToDefaultStr(const QDate &date)
{
    return date.toString("yyyy-MM-dd");
}

QString getDateStringByFormat(const QString &text, const QString &format, const QString &toFormat)
{
    return stringFromDate(dateFromString(text, format), toFormat);
}

int getYear(const QDate &date)
{
    return date.year();
}

int getMonth(const QDate &date)
{
    return date.month();
}

int getDay(const QDate &date)
{
    return date.day();
}

QDate dateafterMonth(const QDate &date, int months)
{
    return date.addMonths(months);
}

QDate endOfMonth(const QDate &date)
{
    return QDate(date.year(), date.month(), date.daysInMonth());
}

QString weekdayString(const QDate &date)
{
    return withWeekday("星期", date, "天");
}

QString convertToWeekday(const QString &day)
{
    return withWeekday("周", dateSimpleFromString(day), "日");
}
