#include "sandbox/Drawings.h"
#include "sandbox/Payments.h"
#include "sandbox/World.h"

// The fees of driving tests.
namespace sandbox {

namespace {

struct Fee
{
    QString number, payee, name, subject;
    int yuan;
    QString order = {}; // in which it is paid
};

struct ExamFees
{
    const QString candidate = "320106198511234023";
    QList<Fee> fees = {{"51001", "南京市车辆管理所", "科目二考试费", "2", 110},
                       {"51002", "南京市车辆管理所", "科目三道路驾驶技能考试费", "3", 160},
                       {"51003", "南京市车辆管理所", "驾驶证工本费", "4", 10}};

    QList<Fee *> of(const QString &user, const std::function<bool(const Fee &)> &holds)
    {
        QList<Fee *> found;
        for (Fee &fee : fees)
            if (user == candidate && holds(fee))
                found.append(&fee);
        return found;
    }
    QList<Fee *> in(const QString &user, const QString &order)
    {
        return of(user, [&](const Fee &fee) { return fee.order == order; });
    }
};

QJsonArray toRecords(const QList<Fee *> &fees)
{
    QJsonArray records;
    for (const Fee *fee : fees)
        records.append(QJsonObject{{"xh", fee->number},
                                   {"sfdw", fee->payee},
                                   {"sfxmmc", fee->name},
                                   {"sfxm", "0" + fee->subject},
                                   {"kskm", fee->subject},
                                   {"gnid", "2016"},
                                   {"lsh", "1320100" + fee->number},
                                   {"je", QString::number(fee->yuan)},
                                   {"zfddh", fee->order}});
    return records;
}

Answer unpaid(Call &call)
{
    return QJsonValue(toRecords(call.state<ExamFees>().in(call.user, {})));
}

Answer orders(Call &call)
{
    QJsonArray records;
    for (const Order &order : call.state<World>().orders)
        if (const auto fees = call.state<ExamFees>().in(call.user, order.number); !fees.isEmpty())
            records.prepend(
                QJsonObject{{"zfddh", order.number}, {"bj", order.isPaid ? "1" : "2"}, {"fees", toRecords(fees)}});
    return QJsonValue(records);
}

Answer methods(Call &call)
{
    return call.text("xhs").isEmpty() ? refused("请选择缴费项目") : Answer(payMethods(call));
}

Answer pay(Call &call)
{
    QStringList numbers;
    for (const QJsonValue fee : call.data["dtos"].toArray())
        numbers << fee["xh"].toString();
    QString order = call.text("zfddh");
    const auto fees = call.state<ExamFees>().of(
        call.user, [&](const Fee &fee) { return fee.order == order && numbers.contains(fee.number); });
    if (fees.isEmpty() || fees.size() != numbers.size())
        return refused("缴费信息已变更，请刷新后重试");
    if (order.isEmpty()) {
        if (call.text("zfqd").isEmpty())
            return refused("请选择支付渠道");
        const int yuan =
            std::accumulate(fees.begin(), fees.end(), 0, [](int sum, auto *fee) { return sum + fee->yuan; });
        order = call.state<World>().place({.user = call.user, .title = "考试费缴纳", .yuan = yuan});
        for (Fee *fee : fees)
            fee->order = order;
    }
    return QJsonObject{{"url", World::pageOf(order, call.provinceUrl)}};
}

QString codeOf(const Fee &fee)
{
    return QString::fromLatin1(png(codePicture(fee.order + fee.number, 250)).toBase64());
}

Answer voucher(Call &call)
{
    const Order order = call.state<World>().orders.value(call.text("zfddh"));
    if (!order.isPaid || order.user != call.user)
        return refused("该订单尚未支付");
    QJsonArray details;
    for (const Fee *fee : call.state<ExamFees>().in(call.user, order.number))
        details.append(
            QJsonObject{{"sfxmmc", fee->name}, {"je", QString::number(fee->yuan)}, {"qrcode", codeOf(*fee)}});
    return QJsonObject{{"sfzmhm", call.user},
                       {"xm", call.state<World>().accounts[call.user].record.xm},
                       {"zfddh", order.number},
                       {"zje", QString::number(order.yuan)},
                       {"details", details}};
}

const Handler handlers[] = {
    {"/drvfee/feelist", unpaid}, {"/drvfee/payingfeelist", orders}, {"/drvfee/cashiers", methods},
    {"/drvfee/pay", pay},        {"/drvfee/print", voucher},
};

} // namespace

} // namespace sandbox
