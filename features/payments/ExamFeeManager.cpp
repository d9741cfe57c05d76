#include "features/payments/ExamFeeManager.h"

namespace {

struct PayMethodsParam
{
    QString xhs; // the numbers of the fees
};
BOOST_DESCRIBE_STRUCT(PayMethodsParam, (), (xhs))

/// What the server wants to know of a fee that is to be paid.
struct SingleOrderData
{
    QString lsh, sfxm, xh, gnid, kskm, zfddh;
};
BOOST_DESCRIBE_STRUCT(SingleOrderData, (), (lsh, sfxm, xh, gnid, kskm, zfddh))

/// A new order names the way to pay it, one that was begun its number.
struct PayForOrderParam
{
    QList<SingleOrderData> dtos;
    QString zfqd = {}, glbm = {}, gnid = {};
    QString zfddh = {};
};
BOOST_DESCRIBE_STRUCT(PayForOrderParam, (), (dtos, zfqd, glbm, gnid, zfddh))

struct CredentialParam
{
    QString zfddh;
};
BOOST_DESCRIBE_STRUCT(CredentialParam, (), (zfddh))

constexpr ShownAt examFees{"“考试费缴纳”", notify<"kReloadExamCostList">};
// clang-format off
struct GetUnpaidListService : Service<"/drvfee/feelist", QList<PaymentOrderData>> {};
struct GetpaidListService : Service<"/drvfee/payingfeelist", QList<PaymentOrderDataFee>> {};
struct GetPayMethodsService : Service<"/drvfee/cashiers", QList<PayMethodData>> {};
struct PayForOrderService : Submission<"/drvfee/pay", "考试费订单", examFees, IllegalOrderData> {};
struct PayForNewOrderService : Contested<PayForOrderService> {};
// clang-format on
struct CheckExamFeeCredentialService : Service<"/drvfee/print", ExamFeeCredentialData>
{
    static constexpr bool needsData = true;
};

QList<SingleOrderData> ordered(const QList<PaymentOrderData> &fees)
{
    QList<SingleOrderData> ordered;
    for (const PaymentOrderData &fee : fees)
        ordered.append({fee.lsh, fee.sfxm, fee.xh, fee.gnid, fee.kskm, fee.zfddh});
    return ordered;
}

} // namespace

Money totalOf(const QList<PaymentOrderData> &fees)
{
    Money total;
    for (const PaymentOrderData &fee : fees)
        total += Money::fromYuan(fee.je);
    return total;
}

void ExamFeeManager::unpaidFees(Answer<QList<PaymentOrderData>> result)
{
    request<GetUnpaidListService>(Ticket{}, std::move(result));
}

void ExamFeeManager::orders(Answer<QList<PaymentOrderDataFee>> result)
{
    request<GetpaidListService>(Ticket{}, std::move(result));
}

void ExamFeeManager::payMethods(const QList<PaymentOrderData> &fees, Answer<QList<PayMethodData>> result)
{
    QStringList numbers;
    for (const PaymentOrderData &fee : fees)
        numbers << fee.xh;
    request<GetPayMethodsService>(PayMethodsParam{numbers.join(',')}, std::move(result));
}

void ExamFeeManager::pay(const QList<PaymentOrderData> &fees, const PayMethodData &method,
                         Answer<IllegalOrderData> result)
{
    request<PayForNewOrderService>(
        PayForOrderParam{.dtos = ordered(fees), .zfqd = method.qddm, .glbm = method.glbms, .gnid = method.gnid},
        std::move(result));
}

void ExamFeeManager::continuePayment(const PaymentOrderDataFee &order, Answer<IllegalOrderData> result)
{
    request<PayForOrderService>(PayForOrderParam{.dtos = ordered(order.fees), .zfddh = order.zfddh}, std::move(result));
}

void ExamFeeManager::credential(const QString &zfddh, Answer<ExamFeeCredentialData> result)
{
    request<CheckExamFeeCredentialService>(CredentialParam{zfddh}, std::move(result));
}
