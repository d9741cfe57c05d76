#pragma once

#include "core/BaseManager.h"
#include "features/payments/PayMethods.h"
#include "features/violations/violations.h"

/// One fee of a driving test.
struct PaymentOrderData
{
    QString sfdw, sfxmmc, je; // who charges it, what for, and how much in yuan
    QString xh;               // its number
    QString lsh, sfxm, gnid, kskm, zfddh;
    bool isSelected = false;
};
BOOST_DESCRIBE_STRUCT(PaymentOrderData, (), (sfdw, sfxmmc, je, xh, lsh, sfxm, gnid, kskm, zfddh))

Money totalOf(const QList<PaymentOrderData> &fees);

struct PaymentOrderDataFee
{
    QList<PaymentOrderData> fees;
    QString bj;
    QString zfddh; // the order's number

    bool isPaid() const { return bj == u"0" || bj == u"1"; }
};
BOOST_DESCRIBE_STRUCT(PaymentOrderDataFee, (), (fees, bj, zfddh))

struct ExamFee
{
    QString sfxmmc, je;
    QString qrcode; // a picture, as Base64 text
};
BOOST_DESCRIBE_STRUCT(ExamFee, (), (sfxmmc, je, qrcode))

/// The voucher of an order that is paid.
struct ExamFeeCredentialData
{
    QString sfzmhm, xm, zfddh;
    QString zje; // what was paid for all
    QList<ExamFee> details;
};
BOOST_DESCRIBE_STRUCT(ExamFeeCredentialData, (), (sfzmhm, xm, zfddh, zje, details))

class ExamFeeManager : public BaseManager<ExamFeeManager>
{
public:
    void unpaidFees(Answer<QList<PaymentOrderData>> result);
    void orders(Answer<QList<PaymentOrderDataFee>> result);
    void payMethods(const QList<PaymentOrderData> &fees, Answer<QList<PayMethodData>> result);
    /// The lists hear of every attempt as "kReloadExamCostList".
    void pay(const QList<PaymentOrderData> &fees, const PayMethodData &method, Answer<IllegalOrderData> result);
    void continuePayment(const PaymentOrderDataFee &order, Answer<IllegalOrderData> result);
    void credential(const QString &zfddh, Answer<ExamFeeCredentialData> result);
};
