#pragma once

#include "platform/View.h"

#include <QDate>
#include <QList>

/// The days of one month that can be chosen, in weeks from Sunday.
class CalendarView : public View
{
public:
    using Tapped = std::function<void(const QDate &day, bool selected)>;

    /// Shows the days from the first to the last date of the list, which lie in one month.
    CalendarView(const QRectF &frame, const QList<QDate> &dates);

    /// The height that these dates need at the width; none for no dates.
    static qreal heightByDateArray(const QList<QDate> &dates, qreal width);

    /// The days that can be tapped; unless set, all dates of the list.
    void setUsableByArr(const QList<QDate> &dates);
    /// Lets several days stay selected; else a new one takes the place of the earlier.
    void setIsMutableSelect(bool several) { several_ = several; }
    /// Every tap turns a day on or off.
    void onTappedOnDate(Tapped tapped) { tapped_ = std::move(tapped); }

    void allbuttonunclick();
    /// The look of the day that was tapped last.
    void setSelectCurrentDate(bool selected);

private:
    class Day;

    void addHeader(const QDate &month);
    void tap(Day &day);

    std::vector<std::shared_ptr<Day>> days_;
    std::weak_ptr<Day> last_;
    Tapped tapped_;
    bool several_ = false;
};
