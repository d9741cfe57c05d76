#include "features/payments/payments.h"

#include "core/Text.h"
#include "features/payments/AlipayManager.h"
#include "features/payments/ExamCostPaymentViewController.h"
#include "features/payments/FinePaymentListViewController.h"
#include "features/payments/PaymentWebViewController.h"
#include "features/payments/PayMethodViewController.h"
#include "features/payments/VoucherViewController.h"
#include "ui/Toast.h"

void openVouchers(BaseViewController &from, const QList<IllegalOrderHistoryData> &orders)
{
    from.open(make<VoucherViewController>(orders));
}

void openFines(BaseViewController &from)
{
    from.open(make<FinePaymentListViewController>());
}

void openExamFees(BaseViewController &from)
{
    from.open(make<ExamCostPaymentViewController>());
}

void payHandledViolations(BaseViewController &from, const HandledViolations &handled)
{
    from.open(make<PayMethodViewController>(handled));
}

void continuePayment(BaseViewController &from, const QString &ddh)
{
    FineManager::shared().continuePayment(
        ddh, from.submitted([&from](const IllegalOrderData &order) { openPayment(from, order.url); }));
}

void openPayment(BaseViewController &from, const QString &url, const QString &otherwise)
{
    if (!isValid(url) || !url.startsWith("http"))
        return from.makeToast("支付url无效" + otherwise);
    from.open(make<PaymentWebViewController>(url));
}

void authoriseIdentity(const QString &info, std::function<void(const QString &, const QString &)> done)
{
    AlipayManager::sharedInstance().authWithInfo(info, std::move(done));
}
