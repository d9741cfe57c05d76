#include "sandbox/Violations.h"
#include "sandbox/Payments.h"

// Violations handled online: listed, checked as a batch, confirmed, completed.
namespace sandbox {

bool hasBound(Call &call, const QString &plate)
{
    return call.state<World>().accounts.value(call.user).plates.contains(plate);
}

QJsonObject facts(const Violation &violation)
{
    return {{"wfsj", violation.time},
            {"wfdz", violation.place},
            {"wfms", violation.act},
            {"fkje", QString::number(violation.fine)},
            {"wfjfs", QString::number(violation.points)}};
}

bool paysOnline(const QString &office)
{
    return office == u"苏A";
}

namespace {

constexpr int tooManyPoints = 12;

/// What each user has had checked last. Only that can be confirmed and completed, and only once.
struct Batches
{
    struct Batch
    {
        QString office;
        QStringList numbers;
        bool isConfirmed = false;
    };
    QMap<QString, Batch> ofUser;
};

/// Some offices want each violation handled by itself.
bool handlesOneAtATime(const QString &office)
{
    return office == u"粤B";
}

/// The ways to pay any order, as the handling of violations names them.
QJsonArray cashiers(const Call &call)
{
    QJsonArray list;
    for (const QJsonValue method : payMethods(call))
        list.append(QJsonObject{{"xh", method["qddm"]}, {"sytmc", method["qdmc"]}, {"icon", method["qdtb"]}});
    return list;
}

int licencePoints(Call &call)
{
    return call.state<World>().licences.value(call.user).record.ljjf.toInt();
}

QList<Violation *> violationsOf(World &world, const QStringList &numbers)
{
    QList<Violation *> found;
    for (const QString &number : numbers)
        if (Violation *violation = world.violation(number))
            found.append(violation);
    return found;
}

int sum(const QList<Violation *> &violations, int Violation::*part)
{
    return std::accumulate(violations.begin(), violations.end(), 0,
                           [part](int all, const Violation *violation) { return all + violation->*part; });
}

QJsonObject listed(const Violation &violation)
{
    QJsonObject record = facts(violation);
    record["xh"] = violation.number;
    record["sfcl"] = violation.onlyAtCounter ? "2" : "1";
    record["zfqd"] = violation.office;
    record["bdfzjg"] = violation.office;
    record["fsjg"] = violation.office;
    return record;
}

QJsonArray confirmed(const QList<Violation *> &violations)
{
    QJsonArray list;
    for (const Violation *violation : violations) {
        QJsonObject record = facts(*violation);
        record["cfdw"] = violation->police();
        if (!violation->decision.isEmpty())
            record["jdsbh"] = violation->decision;
        list.append(record);
    }
    return list;
}

/// Why these can't be handled together, or an empty text.
QString objection(const QList<Violation *> &violations, const QString &plate)
{
    if (violations.isEmpty())
        return "请选择要处理的违法信息";
    const QString office = violations.first()->office;
    for (const Violation *violation : violations) {
        if (violation->plate != plate || violation->state != Violation::Recorded)
            return "该违法已处理，请刷新后重试";
        if (violation->onlyAtCounter)
            return "该违法须到窗口处理";
        if (violation->office != office || (handlesOneAtATime(office) && violations.size() > 1))
            return "所选违法不能一起处理";
    }
    return {};
}

} // namespace

static Answer list(Call &call)
{
    World &world = call.state<World>();
    const QString plate = call.text("hphm");
    if (!hasBound(call, plate))
        return refused("该机动车未绑定");
    const QString office = world.vehicles[plate].record.fzjg;
    const bool wantsLocal = call.text("sfbd") == u"1";
    QList<QJsonObject> records;
    for (const Violation *violation : world.violationsOf(plate, Violation::Recorded))
        if ((violation->office == office) == wantsLocal)
            records.append(listed(*violation));
    if (records.isEmpty())
        return Answer::refusal("C100008", "暂无违法记录");
    return QJsonObject{{"score", QString::number(licencePoints(call))},
                       {"sfdtcl", handlesOneAtATime(office) ? "0" : "1"},
                       {"surveils", json::write(call.paged(records))}};
}

static Answer check(Call &call)
{
    auto &batches = call.state<Batches>().ofUser;
    batches.remove(call.user);
    const QStringList numbers = call.text("xhs").split(',', Qt::SkipEmptyParts);
    const QString plate = call.text("hphm");
    const QList<Violation *> violations = violationsOf(call.state<World>(), numbers);
    if (!call.state<World>().licenceOf(call.user))
        return refused("办理违法处理业务前，请先绑定您的驾驶证！");
    const QString reason = hasBound(call, plate) ? objection(violations, plate) : "该机动车未绑定";
    if (!reason.isEmpty())
        return refused(reason);
    batches[call.user] = {.office = violations.first()->office, .numbers = numbers};
    return {};
}

static Answer confirm(Call &call)
{
    auto &batches = call.state<Batches>().ofUser;
    const auto batch = batches.find(call.user);
    if (batch == batches.end() || batch->office != call.office())
        return refused("请重新选择要处理的违法信息");
    batch->isConfirmed = true;
    const bool isPaidHere = paysOnline(batch->office);
    return QJsonObject{{"sffsdx", "1"},
                       {"sfktzf", isPaidHere ? "1" : "0"},
                       {"list", confirmed(violationsOf(call.state<World>(), batch->numbers))},
                       {"cashiers", isPaidHere ? cashiers(call) : QJsonArray()}};
}

static QString order(World &world, const QString &user, const QList<Violation *> &violations)
{
    Order order{.user = user, .title = "交通违法罚款"};
    for (const Violation *violation : violations)
        order.fines[violation->number] = violation->fine;
    return world.place(order);
}

static Answer complete(Call &call)
{
    World &world = call.state<World>();
    auto &batches = call.state<Batches>().ofUser;
    const Batches::Batch batch = batches.value(call.user);
    if (!batch.isConfirmed)
        return refused("请重新选择要处理的违法信息");
    if (!call.hasSmsCode())
        return refused("验证码错误");
    const QList<Violation *> violations = violationsOf(world, batch.numbers);
    if (licencePoints(call) + sum(violations, &Violation::points) >= tooManyPoints)
        return refused("您的驾驶证累计记分将达到12分，请到窗口处理");
    batches.remove(call.user);

    const QString number = order(world, call.user, violations);
    for (Violation *violation : violations) {
        world.decide(*violation, call.user);
        violation->order = number;
    }
    QJsonObject data{{"ddh", number}, {"clsj", violations.first()->decidedAt}, {"list", confirmed(violations)}};
    if (paysOnline(batch.office))
        data["url"] = World::pageOf(number, call.provinceUrl);
    return data;
}

/// The orders with which a vehicle's violations were handled, the newest first.
static Answer history(Call &call)
{
    World &world = call.state<World>();
    QMap<QString, QList<const Violation *>> byOrder;
    for (const Violation &violation : world.violations)
        if (violation.plate == call.text("hphm") && world.orders.value(violation.order).user == call.user)
            byOrder[violation.order].append(&violation);
    QJsonArray orders;
    for (const auto &[number, violations] : byOrder.asKeyValueRange()) {
        QJsonArray details;
        for (const Violation *violation : violations) {
            QJsonObject detail = facts(*violation);
            detail["cjjgmc"] = violation->police();
            detail["jdsbh"] = violation->decision;
            detail["znj"] = "0";
            detail["gxzt"] = 1;
            detail["ywlx"] = 1;
            details.append(detail);
        }
        constexpr int awaitsPayment = 1, isPaid = 2;
        orders.prepend(QJsonObject{{"ddh", number},
                                   {"ddzt", world.isPaid(world.orders[number]) ? isPaid : awaitsPayment},
                                   {"slsj", violations.first()->decidedAt},
                                   {"details", details}});
    }
    return orders;
}

static const Handler handlers[] = {
    {"/surveil/list", list},       {"/surveil/checkplcl", check},
    {"/surveil/confirm", confirm}, {"/vio/sjhm", [](Call &) { return Answer(); }},
    {"/surveil/wcbjk", complete},  {"/surveil/processList", history},
};

} // namespace sandbox
