#include "features/payments/payments.h"

#include "core/Text.h"
#include "features/payments/PaymentWebViewController.h"
#include "features/payments/PayMethodViewController.h"
#include "ui/Toast.h"

void openVouchers(BaseViewController &, const QList<IllegalOrderHistoryData> &)
{
    notBuiltYet("VoucherViewController");
}

void openFines(BaseViewController &)
{
    notBuiltYet("FinePaymentListViewController");
}

void openExamFees(BaseViewController &)
{
    notBuiltYet("ExamCostPaymentViewController");
}

void payHandledViolations(BaseViewController &from, const HandledViolations &handled)
{
    from.open(make<PayMethodViewController>(handled));
}

void continuePayment(BaseViewController &, const QString & /*ddh*/)
{
    notBuiltYet("PaymentWebViewController");
}

void openPayment(BaseViewController &from, const QString &url)
{
    if (!isValid(url) || !url.startsWith("http"))
        return from.makeToast("支付url无效");
    from.open(make<PaymentWebViewController>(url));
}

void authoriseIdentity(const QString & /*info*/, std::function<void(const QString &, const QString &)>)
{
    notBuiltYet("AlipayManager");
}
