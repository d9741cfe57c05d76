#include "features/payments/PaymentWebViewController.h"

#include "platform/NotificationCenter.h"
#include "ui/AwaitsPayment.h"

PaymentWebViewController::PaymentWebViewController(const QUrl &address) : WebPageController("支付", address) {}

void PaymentWebViewController::back()
{
    if (isLeft())
        return;
    returnFromPayment(*this);
    NotificationCenter::shared().post("kReloadHomeData"); // it counts what is still to pay
}

bool PaymentWebViewController::allows(const QUrl &address)
{
    const bool returns = address.scheme() == u"objc";
    if (returns)
        back();
    return !returns;
}
