#pragma once

#include "ui/WebPageController.h"

/// The page on which everything is paid. It never tells whether that happened: whoever waits for it asks the server.
class PaymentWebViewController : public WebPageController
{
public:
    explicit PaymentWebViewController(const QUrl &address);

    /// Returns to the list that the payment began with.
    void back() override;

private:
    /// The link back into the app is one of the page's own.
    bool allows(const QUrl &address) override;
};
