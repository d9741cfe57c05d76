#pragma once

#include "ui/CalendarView.h"

/// A calendar for each month of a year that has days to choose, one below the other. Its height follows from that.
class CalendarMonths : public View
{
public:
    /// Several days stay selected; else a new one takes the place of the earlier, in whatever month that was.
    CalendarMonths(const QPointF &topLeft, qreal width, const QList<QDate> &days, bool several = false);

    /// The days that can be tapped; unless set, all of them.
    void setUsableByArr(const QList<QDate> &days);
    void onTappedOnDate(CalendarView::Tapped tapped) { tapped_ = std::move(tapped); }
    /// The look of the day that was tapped last.
    void setSelectCurrentDate(bool selected);

private:
    void tap(CalendarView &month, const QDate &day, bool selected);

    std::vector<std::shared_ptr<CalendarView>> months_;
    CalendarView *last_ = nullptr;
    CalendarView::Tapped tapped_;
    bool several_;
};
