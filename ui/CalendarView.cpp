#include "ui/CalendarView.h"

#include "platform/Button.h"
#include "platform/Label.h"
#include "ui/Colors.h"

namespace {

const QColor usableColor = 0xe9f0f8;
constexpr qreal titleHeight = 40, weekdayHeight = 30;

/// Sunday is the first column.
int column(const QDate &day)
{
    return day.dayOfWeek() % 7;
}

std::pair<QDate, QDate> span(const QList<QDate> &dates)
{
    const auto [first, last] = std::ranges::minmax(dates);
    return {first, last};
}

int weeks(const QDate &first, const QDate &last)
{
    return int(column(first) + first.daysTo(last)) / 7 + 1;
}

} // namespace

class CalendarView::Day : public Button
{
public:
    Day(const QRectF &cell, const QDate &day) : Button(cell, QString::number(day.day())), date(day)
    {
        setFont(systemFont(16));
        setTitleColor(qiroBlueColor());
        setTitleColor(Qt::white, ControlState::Selected);
        setTitleColor(lineColor(), ControlState::Disabled);
        setBackgroundColor(usableColor);
        setCornerRadius(cell.width() / 2);
    }

    const QDate date;

protected:
    void stateChanged() override
    {
        setBackgroundColor(isSelected() ? qiroBlueColor() : isEnabled() ? usableColor : Qt::transparent);
        Button::stateChanged();
    }
};

CalendarView::CalendarView(const QRectF &frame, const QList<QDate> &dates) : View(frame)
{
    setBackgroundColor(Qt::white);
    setClipsToBounds(true);
    if (dates.isEmpty())
        return;
    const auto [first, last] = span(dates);
    addHeader(first);
    const qreal cell = width() / 7;
    for (QDate day = first; day <= last; day = day.addDays(1)) {
        const int place = column(first) + int(first.daysTo(day));
        const QRectF square(place % 7 * cell, titleHeight + weekdayHeight + place / 7 * cell, cell, cell);
        const auto button = add<Day>(square.adjusted(5, 5, -5, -5), day);
        button->onTap([this, button = button.get()] { tap(*button); });
        days_.push_back(button);
    }
    setUsableByArr(dates);
}

qreal CalendarView::heightByDateArray(const QList<QDate> &dates, qreal width)
{
    if (dates.isEmpty())
        return 0;
    const auto [first, last] = span(dates);
    return weeks(first, last) * width / 7 + titleHeight + weekdayHeight;
}

void CalendarView::addHeader(const QDate &month)
{
    const auto title = add<Label>(QRectF(0, 0, width(), titleHeight), month.toString("yyyy年M月"));
    title->setFont(systemFont(17, true));
    title->setTextColor(darkBlackColor());
    title->setAlignment(Qt::AlignHCenter);
    const QStringList names{"日", "一", "二", "三", "四", "五", "六"};
    for (int i = 0; i < names.size(); ++i) {
        const auto name = add<Label>(QRectF(i * width() / 7, titleHeight, width() / 7, weekdayHeight), names[i]);
        name->setFont(systemFont(13));
        name->setTextColor(qiroGrayColor());
        name->setAlignment(Qt::AlignHCenter);
    }
}

void CalendarView::setUsableByArr(const QList<QDate> &dates)
{
    for (const auto &day : days_)
        day->setEnabled(dates.contains(day->date));
}

void CalendarView::tap(Day &day)
{
    const bool selected = !day.isSelected();
    if (!several_)
        allbuttonunclick();
    day.setSelected(selected);
    last_ = std::static_pointer_cast<Day>(day.shared_from_this());
    // The action may close the calendar's screen or give itself up.
    if (const auto tapped = tapped_)
        tapped(day.date, selected);
}

void CalendarView::allbuttonunclick()
{
    for (const auto &day : days_)
        day->setSelected(false);
}

void CalendarView::setSelectCurrentDate(bool selected)
{
    if (const auto day = last_.lock())
        day->setSelected(selected);
}
