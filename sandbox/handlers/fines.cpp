#include "sandbox/Payments.h"
#include "sandbox/World.h"

// Fines of penalty decisions, and the orders in which they are paid.
namespace sandbox {

namespace {

struct FineOrder
{
    QString user, placedAt;
    QStringList decisions;
};

struct Fines
{
    QMap<QString, QStringList> checked; // decision numbers, by user
    QMap<QString, FineOrder> orders;    // by number
};

const Violation *decided(Call &call, const QString &decision)
{
    const auto &all = call.state<World>().violations;
    const auto found = std::ranges::find(all, decision, &Violation::decision);
    return found == all.end() || decision.isEmpty() ? nullptr : &*found;
}

// Three hundredths a day from the sixteenth day on, and never more than the fine.
int lateFee(const Violation &violation)
{
    const int days = int(QDate::fromString(violation.decidedAt.left(10), Qt::ISODate).daysTo(QDate::currentDate()));
    return qBound(0, violation.fine * 3 * (days - 15) / 100, violation.fine);
}

QJsonObject toRecord(Call &call, const Violation &violation)
{
    const World &world = call.state<World>();
    return {{"jdsbh", violation.decision},
            {"bdfzjg", violation.office},
            {"dsr", world.licences.value(violation.driver).name},
            {"hphm", violation.plate},
            {"hpzlStr", world.vehicles.value(violation.plate).record.hpzlStr},
            {"clsj", violation.decidedAt},
            {"fkje", QString::number(violation.fine)},
            {"znj", QString::number(lateFee(violation))},
            {"zfqd", violation.onlyAtCounter ? "0" : "1"}};
}

// The user's own; or the one that was asked for, whoever has to pay it.
Answer list(Call &call)
{
    const QString wanted = call.text("jdsbh");
    QList<QJsonValue> found;
    for (const Violation &violation : call.state<World>().violations)
        if (violation.state == Violation::Decided &&
            (wanted.isEmpty() ? violation.driver == call.user : violation.decision == wanted))
            found.append(toRecord(call, violation));
    return QJsonObject{
        {"tickets", json::write(call.paged(found))}, {"sfdtcl", true}, {"totalCount", QString::number(found.size())}};
}

Answer check(Call &call)
{
    const QStringList numbers = call.text("xhs").split(',');
    const QString office = call.office();
    for (const QString &number : numbers) {
        const Violation *violation = decided(call, number);
        if (!violation || violation->state != Violation::Decided || violation->office != office)
            return refused("罚款信息已变更，请刷新后重试");
    }
    call.state<Fines>().checked[call.user] = numbers;
    return {};
}

Answer confirm(Call &call)
{
    if (!call.state<Fines>().checked.contains(call.user))
        return refused("请重新选择罚款");
    return QJsonObject{{"cashiers", payMethods(call)}};
}

// A fine is paid with the last order for it. Those that were left unpaid before end.
void cancelOrdersOf(Call &call, const QStringList &decisions)
{
    World &world = call.state<World>();
    const auto isOrdered = [&](const QString &decision) { return decisions.contains(decision); };
    for (const auto &[number, order] : call.state<Fines>().orders.asKeyValueRange())
        if (!world.isPaid(world.orders.value(number)) && std::ranges::any_of(order.decisions, isOrdered))
            world.orders.remove(number);
}

Answer pay(Call &call)
{
    Fines &fines = call.state<Fines>();
    const QStringList numbers = fines.checked.take(call.user);
    if (numbers.isEmpty() || call.text("zfqd").isEmpty())
        return refused("请重新选择罚款");
    Order order{.user = call.user, .title = "罚款缴纳"};
    for (const QString &number : numbers)
        if (const Violation *violation = decided(call, number))
            order.fines[violation->number] = violation->fine + lateFee(*violation);
    cancelOrdersOf(call, numbers);
    const QString number = call.state<World>().place(order);
    fines.orders[number] = {call.user, timestamp(), numbers};
    return QJsonObject{{"url", World::pageOf(number, call.provinceUrl)}};
}

QJsonObject toVoucher(const Violation &violation)
{
    return {{"jdsbh", violation.decision},
            {"cjjgmc", violation.police()},
            {"wfsj", violation.time},
            {"fkje", QString::number(violation.fine)},
            {"znj", QString::number(lateFee(violation))},
            {"wfjfs", QString::number(violation.points)},
            {"gxzt", 1}};
}

int stateOf(const World &world, const QString &order)
{
    constexpr int cancelled = 0, waiting = 1, paid = 2;
    if (!world.orders.contains(order))
        return cancelled;
    return world.isPaid(world.orders[order]) ? paid : waiting;
}

Answer orders(Call &call)
{
    QJsonArray vouchers;
    for (const auto &[number, order] : call.state<Fines>().orders.asKeyValueRange()) {
        if (order.user != call.user)
            continue;
        QJsonArray details;
        for (const QString &decision : order.decisions)
            if (const Violation *violation = decided(call, decision))
                details.append(toVoucher(*violation));
        vouchers.prepend(QJsonObject{{"ddh", number},
                                     {"ddzt", stateOf(call.state<World>(), number)},
                                     {"slsj", order.placedAt},
                                     {"details", details}});
    }
    return QJsonValue(vouchers);
}

const Handler handlers[] = {
    {"/viopay/list", list},  {"/viopay/checkplcl", check},  {"/viopay/confirm", confirm},
    {"/viopay/prePay", pay}, {"/viopay/processes", orders},
};

} // namespace

} // namespace sandbox
