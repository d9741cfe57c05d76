#pragma once

#include "features/payments/FineManager.h"
#include "platform/TableView.h"
#include "ui/AwaitsPayment.h"
#include "ui/PagedList.h"

/// The fines of the signed-in user, of which he chooses those to pay together.
class FinePaymentListViewController : public BaseViewController, public AwaitsPayment, private TableSource
{
public:
    FinePaymentListViewController() { setTitle("罚款缴纳"); }

    void paymentEnded() override { fines_.endChoice(); }

protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override { return int(fines_.rows().size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &) override { return automatic; }
    QString headerTitle(int section) override;
    void didSelectRow(const IndexPath &path) override;

    QList<FinePaymentData> chosen() const;
    /// Why the fine can't be chosen beside those that are; empty when it can.
    QString objection(const FinePaymentData &fine) const;
    void continueToPay();
    void enterPunishList();

    std::shared_ptr<TableView> table_;
    PagedList<FinePaymentData> fines_;
    bool isMultiSelected_ = false;
};
