#include "platform/DatePicker.h"

#include "platform/Wheel.h"

namespace {

const QDate firstDay(1900, 1, 1), lastDay(2100, 12, 31);

QStringList numbered(int first, int last, const QString &unit)
{
    QStringList texts;
    for (int number = first; number <= last; ++number)
        texts << QString::number(number) + unit;
    return texts;
}

} // namespace

DatePicker::DatePicker(const QRectF &frame, const QDate &date)
    : View(frame), year_(add<Wheel>()), month_(add<Wheel>()), day_(add<Wheel>())
{
    month_->setTexts(numbered(1, 12, "月"));
    for (const auto &wheel : {year_, month_, day_})
        wheel->onChange([this](int) { turned(); });
    date_ = date;
    setLimits({}, {});
}

void DatePicker::setLimits(const QDate &earliest, const QDate &latest)
{
    earliest_ = earliest.isValid() ? earliest : firstDay;
    latest_ = qMax(earliest_, latest.isValid() ? latest : lastDay);
    year_->setTexts(numbered(earliest_.year(), latest_.year(), "年"));
    setDate(date_);
}

void DatePicker::setDate(const QDate &date, bool animated)
{
    date_ = qBound(earliest_, date.isValid() ? date : QDate::currentDate(), latest_);
    showDate(animated);
}

void DatePicker::showDate(bool animated)
{
    const bool firstYear = date_.year() == earliest_.year(), lastYear = date_.year() == latest_.year();
    const bool firstMonth = firstYear && date_.month() == earliest_.month();
    const bool lastMonth = lastYear && date_.month() == latest_.month();
    month_->setAllowed(firstYear ? earliest_.month() - 1 : 0, lastYear ? latest_.month() - 1 : 11);
    day_->setAllowed(firstMonth ? earliest_.day() - 1 : 0, lastMonth ? latest_.day() - 1 : 30);
    day_->setTexts(numbered(1, date_.daysInMonth(), "日"));
    year_->setIndex(date_.year() - earliest_.year(), animated);
    month_->setIndex(date_.month() - 1, animated);
    day_->setIndex(date_.day() - 1, animated);
}

void DatePicker::turned()
{
    const int year = earliest_.year() + year_->index(), month = month_->index() + 1;
    // The 31st becomes the last day of a shorter month.
    const QDate date(year, month, qMin(day_->index() + 1, QDate(year, month, 1).daysInMonth()));
    setDate(date, true);
    if (const auto action = change_)
        action(date_);
}

void DatePicker::layoutSubviews()
{
    const qreal wide = width() / 10;
    year_->setFrame({0, 0, 4 * wide, height()});
    month_->setFrame({4 * wide, 0, 3 * wide, height()});
    day_->setFrame({7 * wide, 0, 3 * wide, height()});
}
