#include "features/violations/PaymentViewController.h"

#include "features/violations/HandledRows.h"
#include "ui/AwaitsPayment.h"
#include "ui/Dates.h"
#include "ui/Form.h"
#include "ui/Text.h"

namespace {

QString deadline(const QString &handledAt)
{
    constexpr int days = 15;
    const QDate day = dateSimpleFromString(dayString(handledAt));
    return day.isValid() ? dateToDefaultStr(day.addDays(days)) + "（含）之前" : QString("%1日内").arg(days);
}

} // namespace

PaymentViewController::PaymentViewController(const IllegalCarModel &car,
                                             const QList<IllegalRecordConfirmModel> &decisions,
                                             const QString &handledAt)
    : decisions_(decisions), handledAt_(handledAt)
{
    setTitle(car.hphm + "违法处理");
}

void PaymentViewController::back()
{
    returnFromPayment(*this);
}

void PaymentViewController::viewDidLoad()
{
    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = handledRows(decisions_)}});
    const QString notice =
        "违法已处理，请于" + deadline(handledAt_) + "到缴纳银行缴纳罚款，逾期不缴纳的每日按罚款的3%加处罚款";
    form->setSubmit(
            "银行网点", [this] { openOutlets(*this, Outlets::Bank, {}); }, notice)
        ->setBackgroundColor(0xffa500);
}
