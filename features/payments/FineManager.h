#pragma once

#include "core/BaseManager.h"
#include "features/payments/payments.h"
#include "features/payments/PayMethods.h"
#include "features/violations/violations.h"

/// The fine of one penalty decision.
struct FinePaymentData
{
    QString jdsbh;  // the decision's number
    QString bdfzjg; // its office; what is paid together shares it
    QString dsr, hphm, hpzlStr, clsj;
    QString fkje, znj; // in yuan; the late fee may be missing
    QString zfqd;      // "1": it can be paid online
    bool isSelected = false;

    Money total() const { return Money::fromYuan(fkje) + Money::fromYuan(znj); }
};
BOOST_DESCRIBE_STRUCT(FinePaymentData, (), (jdsbh, bdfzjg, dsr, hphm, hpzlStr, clsj, fkje, znj, zfqd))

struct FinePaymentList
{
    QList<FinePaymentData> tickets;
    bool sfdtcl = false; // several may be paid together
};
BOOST_DESCRIBE_STRUCT(FinePaymentList, (), (tickets, sfdtcl))

/// The requests about fines. Paying takes three, in this order: the check of the chosen fines, the ways to pay them,
/// and the choice of one. The server remembers the fines between them.
class FineManager : public BaseManager<FineManager>
{
public:
    void fines(int page, Answer<FinePaymentList> result);
    void findByDecision(const QString &jdsbh, Answer<FinePaymentList> result);

    void check(const QList<FinePaymentData> &fines, Answer<Nothing> result);
    void payMethods(const QString &bdfzjg, Answer<QList<FinePayChannelList>> result);
    void pay(const QString &qddm, const QString &bdfzjg, Answer<IllegalOrderData> result);

    void orders(Answer<QList<IllegalOrderHistoryData>> result);
    /// Of an order that was left unpaid, also one of the handling of violations.
    void continuePayment(const QString &ddh, Answer<IllegalOrderData> result);
};
