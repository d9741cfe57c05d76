#pragma once

#include "platform/View.h"

#include <QDate>

class Wheel;

/// A day, chosen on three wheels.
class DatePicker : public View
{
public:
    explicit DatePicker(const QRectF &frame = {}, const QDate &date = QDate::currentDate());

    QDate date() const { return date_; }
    /// A date outside the limits becomes the nearer limit.
    void setDate(const QDate &date, bool animated = false);
    /// An invalid date is no limit.
    void setLimits(const QDate &earliest, const QDate &latest);
    void onChange(std::function<void(const QDate &)> action) { change_ = std::move(action); }

protected:
    void layoutSubviews() override;

private:
    void turned();
    void showDate(bool animated);

    std::shared_ptr<Wheel> year_, month_, day_;
    QDate date_, earliest_, latest_;
    std::function<void(const QDate &)> change_;
};
