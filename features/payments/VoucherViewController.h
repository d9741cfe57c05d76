#pragma once

#include "features/payments/payments.h"
#include "ui/BaseViewController.h"
#include "ui/Form.h"

/// Orders as vouchers: each with its decisions, and with what is still to do.
class VoucherViewController : public BaseViewController
{
public:
    explicit VoucherViewController(const QList<IllegalOrderHistoryData> &orders);

protected:
    void viewDidLoad() override;

private:
    FormSection sectionOf(const IllegalOrderHistoryData &order);
    std::shared_ptr<TableCell> rowOf(const IllegalOrderHistoryModel &decision, const QString &ddh);

    QList<IllegalOrderHistoryData> orders_;
};

/// Why the handling of a violation may have failed.
class VoucherHelpViewController : public BaseViewController
{
public:
    VoucherHelpViewController() { setTitle("处罚凭证异常原因"); }

protected:
    void viewDidLoad() override;
};
