#include "features/payments/payments.h"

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

void payHandledViolations(BaseViewController &, const HandledViolations &)
{
    notBuiltYet("PayMethodViewController");
}

void continuePayment(BaseViewController &, const QString & /*ddh*/)
{
    notBuiltYet("PaymentWebViewController");
}

void openPayment(BaseViewController &, const QString & /*url*/)
{
    notBuiltYet("PaymentWebViewController");
}

void authoriseIdentity(const QString & /*info*/, std::function<void(const QString &, const QString &)>)
{
    notBuiltYet("AlipayManager");
}
