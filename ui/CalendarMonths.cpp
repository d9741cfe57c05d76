#include "ui/CalendarMonths.h"

#include <map>

CalendarMonths::CalendarMonths(const QPointF &topLeft, qreal width, const QList<QDate> &days, bool several)
    : View({topLeft, QSizeF(width, 0)}), several_(several)
{
    std::map<std::pair<int, int>, QList<QDate>> months;
    for (const QDate &day : days)
        if (day.isValid())
            months[{day.year(), day.month()}] << day;
    for (const auto &[month, dates] : months) {
        const qreal high = CalendarView::heightByDateArray(dates, width);
        const auto calendar = add<CalendarView>(QRectF(0, height(), width, high), dates);
        calendar->setIsMutableSelect(several);
        calendar->onTappedOnDate(
            [this, calendar = calendar.get()](const QDate &day, bool selected) { tap(*calendar, day, selected); });
        months_.push_back(calendar);
        setHeight(calendar->bottom());
    }
}

void CalendarMonths::setUsableByArr(const QList<QDate> &days)
{
    for (const auto &month : months_)
        month->setUsableByArr(days);
}

void CalendarMonths::tap(CalendarView &month, const QDate &day, bool selected)
{
    last_ = &month;
    if (!several_)
        for (const auto &other : months_)
            if (other.get() != &month)
                other->allbuttonunclick();
    if (const auto tapped = tapped_)
        tapped(day, selected);
}

void CalendarMonths::setSelectCurrentDate(bool selected)
{
    if (last_)
        last_->setSelectCurrentDate(selected);
}
