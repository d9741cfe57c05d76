#include "ui/DateRangeController.h"

#include "platform/NavigationController.h"
#include "ui/Colors.h"
#include "ui/Dates.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/PopTimeSelectView.h"

DateRangeController::DateRangeController(const QString &title, const DateRange &range,
                                         std::function<void(const DateRange &)> chosen, const DateRangeTexts &texts)
    : range_(range), rowTitle_(texts.row.isEmpty() ? title : texts.row), chosen_(std::move(chosen))
{
    setTitle(title);
    navigationItem().right = {barButton(texts.confirm, [this] { confirm(); })};
}

void DateRangeController::viewDidLoad()
{
    constexpr qreal dash = 10, gap = 6;
    const auto first = dateButton(&DateRange::first), last = dateButton(&DateRange::last);
    const auto dates = make<View>(QRectF(0, 0, 2 * first->width() + dash + 2 * gap, first->height()));
    dates->addSubview(first);
    dates->add<View>(QRectF(first->width() + gap, first->height() / 2, dash, 1))->setBackgroundColor(lineColor());
    last->setLeft(dates->width() - last->width());
    dates->addSubview(last);

    const auto row = make<TitledRow>(rowTitle_);
    row->setAccessoryView(dates);
    add<Form>(view()->bounds())->setSections({{.rows = {row}}});
}

std::shared_ptr<Button> DateRangeController::dateButton(QDate DateRange::*day)
{
    // A panel is narrower than the phone.
    const qreal wide = qMin(88.0, view()->width() / 3 - 15);
    auto button = make<Button>(QRectF(0, 0, wide, 32), dateToDefaultStr(range_.*day));
    button->setFont(systemFont(13));
    button->setTitleColor(midBlackColor());
    button->setBackgroundColor(0xf0f0f0);
    button->setCornerRadius(4);
    button->onTap([this, day, button = button.get()] {
        chooseDate({.date = range_.*day}, whileOpen([this, day, button](const QDate &date) {
                       range_.*day = date;
                       button->setTitle(dateToDefaultStr(date));
                   }));
    });
    return button;
}

void DateRangeController::confirm()
{
    if (range_.first > range_.last)
        return makeToast("开始时间不能大于结束时间");
    chosen_(range_);
    back();
}
