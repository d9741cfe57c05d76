#pragma once

#include "ui/BaseViewController.h"

#include <QDate>

class Button;

/// The first and the last day of a time that somebody looks for.
struct DateRange
{
    QDate first, last;
};

struct DateRangeTexts
{
    QString row = {}; // the title, unless set
    QString confirm = "确定";
};

/// A screen on which both days are chosen. It hands back only a range whose end doesn't lie before its beginning.
class DateRangeController : public BaseViewController
{
public:
    DateRangeController(const QString &title, const DateRange &range, std::function<void(const DateRange &)> chosen,
                        const DateRangeTexts &texts = {});

protected:
    void viewDidLoad() override;

private:
    std::shared_ptr<Button> dateButton(QDate DateRange::*day);
    void confirm();

    DateRange range_;
    const QString rowTitle_;
    std::function<void(const DateRange &)> chosen_;
};
