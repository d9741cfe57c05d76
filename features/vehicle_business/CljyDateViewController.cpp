#include "features/vehicle_business/CljyDateViewController.h"

#include "features/vehicle_business/BhCarManager.h"
#include "features/vehicle_business/CljySjdViewController.h"
#include "platform/Label.h"
#include "platform/ScrollView.h"
#include "ui/CalendarMonths.h"
#include "ui/Colors.h"
#include "ui/Dates.h"
#include "ui/Form.h"

CljyDateViewController::CljyDateViewController(CarCheckoutSubmitModel booking) : submitModel_(std::move(booking))
{
    setTitle("预约日期");
}

void CljyDateViewController::viewDidLoad()
{
    setBackToHome(true);
    loadDate();
}

void CljyDateViewController::loadDate()
{
    hideBlankView(*view());
    const auto loaded = [this](const Reply<QList<CarCheckoutAppointmenDatetModel>> &reply) {
        if (!reply.ok()) {
            makeToast(reply.message);
            return showFailedLoad(*view(), whileOpen([this] { loadDate(); }));
        }
        QList<QDate> days;
        for (const auto &day : reply.data)
            days << dateSimpleFromString(day.revTime);
        days.removeIf([](const QDate &day) { return !day.isValid(); });
        showDays(days);
    };
    BhCarManager::shared().carCheckoutDate(submitModel_, awaited(loaded));
}

void CljyDateViewController::showDays(const QList<QDate> &days)
{
    const auto scroll = add<ScrollView>(view()->bounds());
    const qreal wide = scroll->width();
    const QString first = dateToDefaultStr(days.value(0, QDate::currentDate()));
    const QString last = days.isEmpty() ? QString() : dateToDefaultStr(days.last());
    const auto range = scroll->add<Label>(QRectF(0, 0, wide, 40), QString("当前预约范围:%1至%2").arg(first, last));
    range->setAlignment(Qt::AlignCenter);
    range->setFont(systemFont(12));
    range->setTextColor(qiroBlueColor());

    const auto months = scroll->add<CalendarMonths>(QPointF(0, range->bottom()), wide, days);
    months->onTappedOnDate([this](const QDate &day, bool selected) { submitModel_.day = selected ? day : QDate(); });
    const auto footer = scroll->add<SubmitFooter>(wide, "下一步", [this] { nextStep(); });
    footer->setTop(months->bottom() + 15);
    scroll->setContentSize({wide, footer->bottom()});
}

void CljyDateViewController::nextStep()
{
    if (submitModel_.day.isValid())
        open(make<CljySjdViewController>(submitModel_));
    else
        makeToast("请选择预约时间");
}
