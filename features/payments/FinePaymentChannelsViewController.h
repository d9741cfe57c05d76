#pragma once

#include "features/payments/FineManager.h"
#include "ui/BaseViewController.h"

/// How the fines are to be paid.
class FinePaymentChannelsViewController : public BaseViewController
{
public:
    FinePaymentChannelsViewController(const QList<FinePayChannelList> &channels, Money total, const QString &fzjg);

protected:
    void viewDidLoad() override;

private:
    void chooseChannelToPay();

    QList<FinePayChannelList> channels_;
    PayMethodRows rows_;
    Money total_;
    QString fzjg_;
};
