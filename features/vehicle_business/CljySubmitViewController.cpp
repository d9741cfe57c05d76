#include "features/vehicle_business/CljySubmitViewController.h"

#include "features/vehicle_business/BhCarManager.h"
#include "features/vehicle_business/CljySuccessViewController.h"
#include "ui/Dates.h"
#include "ui/FormRows.h"

CljySubmitViewController::CljySubmitViewController(const CarCheckoutSubmitModel &booking)
    : ConfirmController({.fzjg = booking.fzjg}), submitModel_(booking)
{
    setBackToHome(true);
}

std::vector<FormSection> CljySubmitViewController::facts()
{
    const auto station = make<ValueRow>("预约检测站", submitModel_.station.name);
    if (submitModel_.station.position) {
        station->onChoose([this] { openPlace(*this, submitModel_.station, SiteKind::Inspection); });
        station->setAccessoryView(make<ImageView>(QRectF(0, 0, 13, 17), Image::named("location")));
    }
    const QDate &day = submitModel_.day;
    return {{.rows = {make<ValueRow>("预约车辆", submitModel_.car.hphm), station,
                      make<ValueRow>("预约日期", QString("%1(%2)").arg(dateToDefaultStr(day), weekdayString(day))),
                      make<ValueRow>("预约时段", submitModel_.timeInterval.text())}}};
}

void CljySubmitViewController::submit(const QString &code)
{
    const auto booked = [this] { open(make<CljySuccessViewController>(submitModel_.car, submitModel_.fzjg)); };
    BhCarManager::shared().carCheckoutSubmit(submitModel_, code, submittedOnce(booked, "提交中..."));
}
