#include "features/payments/FineManager.h"

namespace {

struct FinePaymentListParam
{
    QString jdsbh;
};
BOOST_DESCRIBE_STRUCT(FinePaymentListParam, (), (jdsbh))

struct FinePaymentParam
{
    QString xhs; // decision numbers
};
BOOST_DESCRIBE_STRUCT(FinePaymentParam, (), (xhs))

struct ConfirmFinePaymentParam
{
    QString zfqd;
};
BOOST_DESCRIBE_STRUCT(ConfirmFinePaymentParam, (), (zfqd))

struct ContinuePayParam
{
    QString ddh;
};
BOOST_DESCRIBE_STRUCT(ContinuePayParam, (), (ddh))

struct FinePayChannelListData
{
    QList<FinePayChannelList> cashiers;
};
BOOST_DESCRIBE_STRUCT(FinePayChannelListData, (), (cashiers))

constexpr ShownAt vouchers{"处罚凭证"};
// clang-format off
struct FineChannelConfirmService : Submission<"/viopay/prePay", "罚款缴纳订单", vouchers, IllegalOrderData> {};
struct FinePaymentListService : Service<"/viopay/list", FinePaymentList> {};
struct FinePaymentService : Service<"/viopay/checkplcl"> {};
struct FinePaymentConfirmService : Service<"/viopay/confirm", FinePayChannelListData> {};
struct GetPaymentCertListService : Service<"/viopay/processes", QList<IllegalOrderHistoryData>> {};
struct ContinuePayService : Submission<"/surveil/continuepay", "罚款缴纳订单", vouchers, IllegalOrderData> {};
struct FineInitService : Service<"/viopay/initTicket"> {};
// clang-format on

const QString pageSize = "10";

} // namespace

void FineManager::fines(int page, Answer<FinePaymentList> result)
{
    request<FinePaymentListService>(Ticket{.page = QString::number(page), .size = pageSize}, std::move(result));
}

void FineManager::findByDecision(const QString &jdsbh, Answer<FinePaymentList> result)
{
    request<FinePaymentListService>(FinePaymentListParam{jdsbh}, Ticket{.page = "1", .size = pageSize},
                                    std::move(result));
}

void FineManager::check(const QList<FinePaymentData> &fines, Answer<Nothing> result)
{
    QStringList numbers;
    for (const FinePaymentData &fine : fines)
        numbers << fine.jdsbh;
    request<FinePaymentService>(FinePaymentParam{numbers.join(',')}, Ticket{.businessTypeFzjg = fines.first().bdfzjg},
                                std::move(result));
}

void FineManager::payMethods(const QString &bdfzjg, Answer<QList<FinePayChannelList>> result)
{
    request<FinePaymentConfirmService>(
        Ticket{.businessTypeFzjg = bdfzjg},
        converted<FinePayChannelListData>(std::move(result), &FinePayChannelListData::cashiers));
}

void FineManager::pay(const QString &qddm, const QString &bdfzjg, Answer<IllegalOrderData> result)
{
    request<FineChannelConfirmService>(ConfirmFinePaymentParam{qddm}, Ticket{.businessTypeFzjg = bdfzjg},
                                       std::move(result));
}

void FineManager::orders(Answer<QList<IllegalOrderHistoryData>> result)
{
    request<GetPaymentCertListService>(Ticket{}, std::move(result));
}

void FineManager::continuePayment(const QString &ddh, Answer<IllegalOrderData> result)
{
    request<ContinuePayService>(ContinuePayParam{ddh}, std::move(result));
}
