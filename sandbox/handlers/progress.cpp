#include "sandbox/Drawings.h"
#include "sandbox/Violations.h"

// How applications and orders of handled violations get on, and the documents that their steps lead to.
namespace sandbox {

namespace {

QString kindOf(const Application &application)
{
    return application.number.first(1);
}

// The office numbers an application when it takes it up.
struct State
{
    const char *code, *name;
};
State stateOf(const Application &application)
{
    if (!application.returned.isEmpty())
        return {"F", "退办"};
    return application.isDone() ? State{"L", "办结"} : State{"A", "受理中"};
}

QJsonObject toRecord(const Application &application)
{
    const State state = stateOf(application);
    QString letters;
    for (const Step &step : application.steps())
        letters += step.letter;
    return {{"wwlsh", application.number},
            {"lsh", application.officeNumber()},
            {"ywlb", kindOf(application)},
            {"gnid", application.function},
            {"ywmc", application.name},
            {"sqsj", application.filedAt},
            {"ywzt", state.code},
            {"ywztStr", state.name},
            {"hphm", application.plate},
            {"fkxx", application.returned},
            {"fzjg", application.office},
            {"ywbz", letters},
            {"dqbz", application.steps()[application.currentStep()].letter},
            {"sfyj", application.isPosted ? "1" : "0"},
            {"sfyjStr", application.isPosted ? "邮政寄递" : "网点自取"},
            {"kddh", application.waybill()},
            {"wddm", application.isPosted ? QString() : application.place},
            {"by1", application.detail}};
}

// Orders of handled violations, and of fines, with what they are for.
struct HandledOrder
{
    const Order &order;
    QList<const Violation *> violations;

    bool isForEarlierDecisions() const { return violations.first()->order != order.number; }
    bool isPaidAtBank() const { return !isForEarlierDecisions() && !paysOnline(violations.first()->office); }
    int total(int Violation::*part) const
    {
        return std::accumulate(violations.begin(), violations.end(), 0,
                               [part](int all, const Violation *violation) { return all + violation->*part; });
    }
};

std::optional<HandledOrder> handledOrder(const World &world, const QString &number, const QString &user)
{
    const auto order = world.orders.find(number);
    if (order == world.orders.end() || order->user != user || order->fines.isEmpty())
        return {};
    HandledOrder handled{*order};
    for (const Violation &violation : world.violations)
        if (order->fines.contains(violation.number))
            handled.violations += &violation;
    return handled;
}

QJsonObject toRecord(const World &world, const HandledOrder &handled)
{
    const bool isOpen = !handled.isPaidAtBank() && !world.isPaid(handled.order);
    return {{"wwlsh", handled.order.number}, {"ywlb", "3"},
            {"ywmc", handled.order.title},   {"sqsj", handled.order.placedAt},
            {"ywzt", isOpen ? "A" : "L"},    {"ywztStr", isOpen ? "待缴款" : "处理完成"}};
}

Answer list(Call &call)
{
    const World &world = call.state<World>();
    QJsonArray found;
    for (const Application &application : world.applications)
        if (application.user == call.user && application.office == call.office())
            found += toRecord(application);
    for (const QString &number : world.orders.keys())
        if (const auto handled = handledOrder(world, number, call.user);
            handled && handled->violations.first()->office == call.office())
            found += toRecord(world, *handled);
    return QJsonObject{{"pros", found}};
}

const Application *find(const Call &call)
{
    const Application *application = call.state<World>().application(call.text("wwlsh"));
    return application && application->user == call.user ? application : nullptr;
}

Answer detail(Call &call)
{
    const Application *application = find(call);
    if (!application)
        return nothingFound();
    enum { Done, UnderWay, Pending };
    // Once the office has posted the documents it is done.
    const int reached = application->currentStep() + (application->waybill().isEmpty() ? 0 : 1);
    QJsonArray steps;
    for (const Step &step : application->steps()) {
        const int distance = int(steps.size()) - reached;
        steps += QJsonObject{{"ywbz", step.name},
                             {"zt", QString::number(distance < 0    ? Done
                                                    : distance == 0 ? UnderWay
                                                                    : Pending)}};
    }
    return QJsonObject{{"pro", toRecord(*application)}, {"list", steps}};
}

Answer station(Call &call)
{
    for (const Office &office : call.state<World>().offices)
        if (office.code == call.text("wddm"))
            return QJsonObject{{"wddm", office.code},    {"wdmc", office.name},    {"lxdz", office.address},
                               {"lxdh", office.phones},  {"gzsjfw", office.hours}, {"ywfw", office.services},
                               {"gps", office.position}, {"fzjg", office.office}};
    return nothingFound();
}

// The newest first.
Answer traces(Call &call)
{
    for (const Application &application : call.state<World>().applications) {
        if (application.user != call.user || application.waybill().isEmpty() ||
            application.waybill() != call.text("kddh"))
            continue;
        const QDateTime sent =
            QDateTime::fromString(application.filedAt, "yyyy-MM-dd HH:mm:ss").addSecs(60 * application.currentStep());
        const QStringList events = {"【南京市】南京市车辆管理所已交寄，邮政已收件",
                                    "【南京市】离开南京邮件处理中心，发往南京玄武揽投部",
                                    "【南京市】南京玄武揽投部安排投递，预计今日送达，投递员：王师傅，电话：13912345678",
                                    "【南京市】已签收，他人代收：单位收发室"};
        QJsonArray found;
        for (const QString &event : events) {
            const QDateTime time = sent.addSecs(60 * found.size());
            if (time <= QDateTime::currentDateTime())
                found.prepend(QJsonObject{{"acceptTime", time.toString("yyyy-MM-dd HH:mm:ss")}, {"remark", event}});
        }
        return QJsonObject{{"traces", found}};
    }
    return Answer::refusal("C100008", "暂无物流信息");
}

Answer receipt(Call &call)
{
    const Application *application = find(call);
    if (!application || !application->isDone())
        return nothingFound();
    const Licence licence = call.state<World>().licences.value(call.user);
    const QDate filed = QDate::fromString(application->filedAt.first(10), Qt::ISODate);
    return QJsonObject{{"xm", licence.name},
                       {"sfzmhm", call.user},
                       {"dabh", licence.record.dabh},
                       {"gnidstr", application->name},
                       {"yqyystr", application->detail},
                       {"ywblrq", filed.toString(Qt::ISODate)},
                       {"yqz", filed.addDays(30).toString(Qt::ISODate)},
                       {"yqqz", filed.addYears(3).toString(Qt::ISODate)}};
}

Answer certificate(Call &call)
{
    const Application *application = find(call);
    if (!application || application->officeNumber().isEmpty())
        return nothingFound();
    const World &world = call.state<World>();
    const bool isVehicles = !application->plate.isEmpty();
    return QJsonObject{{"wwlsh", application->number},
                       {"lsh", application->officeNumber()},
                       {"fzjgStr", "江苏省南京市公安局交通管理局车辆管理所"},
                       {"slpzlxStr", isVehicles ? "机动车业务受理凭证" : "驾驶证业务受理凭证"},
                       {"gnidStr", application->name},
                       {"sqr", world.accounts.value(call.user).record.xm},
                       {"tyzd1", isVehicles ? world.vehicles.value(application->plate).record.hpzlStr : call.user},
                       {"tyzd2", application->plate}};
}

Answer certificateCode(Call &call)
{
    return find(call) ? Answer::picture(png(codePicture(call.text("wwlsh"), 200))) : nothingFound();
}

Answer order(Call &call)
{
    const World &world = call.state<World>();
    const auto handled = handledOrder(world, call.text("ddh"), call.user);
    if (!handled)
        return nothingFound();
    enum { ToBePaid = 1, Completed = 4, ToBePaidAtBank = 5 };
    enum { Online, AtBank, EarlierDecisions };
    const bool isPaid = world.isPaid(handled->order), isAtBank = handled->isPaidAtBank();
    const int fine = handled->total(&Violation::fine);
    const auto &fines = handled->order.fines;
    const int due = std::accumulate(fines.begin(), fines.end(), 0);

    QJsonArray decisions;
    for (const Violation *violation : handled->violations)
        decisions += QJsonObject{{"jdsbh", violation->decision}, {"cjjgmc", violation->police()}, {"gxzt", 1}};
    const QString &placedAt = handled->order.placedAt, &paidAt = handled->order.paidAt;
    QJsonArray log = {QJsonObject{{"clsj", placedAt}, {"msg", "受理成功"}}};
    if (isAtBank)
        log += QJsonObject{{"clsj", placedAt}, {"msg", "处理完成"}};
    else if (isPaid)
        log += QJsonObject{{"clsj", paidAt.isEmpty() ? placedAt : paidAt}, {"msg", "缴款成功"}};
    return QJsonObject{{"ddh", handled->order.number},
                       {"ddzt", isAtBank ? ToBePaidAtBank
                                : isPaid ? Completed
                                         : ToBePaid},
                       {"ywlx", isAtBank                           ? AtBank
                                : handled->isForEarlierDecisions() ? EarlierDecisions
                                                                   : Online},
                       {"fkje", QString::number(fine)},
                       {"wfjfs", QString::number(handled->total(&Violation::points))},
                       {"znj", QString::number(due - fine)},
                       {"details", decisions},
                       {"processList", log}};
}

const Handler handlers[] = {
    {"/process/getProcessList", list},
    {"/process/getProcess", detail},
    {"/process/getProcessTraces", traces},
    {"/process/yqprint", receipt},
    {"/process/getVoiInfo", order},
    {"/process/getAcceptanceCert", certificate},
    {"/process/getAcceptanceCertPic", certificateCode},
    {"/map/placesite", station},
};

} // namespace

} // namespace sandbox
