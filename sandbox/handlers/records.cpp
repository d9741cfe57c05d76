#include "sandbox/Drawings.h"
#include "sandbox/Violations.h"

// Violations looked up: those of a vehicle and of a licence, the photos of each, and a year in numbers.
namespace sandbox {

namespace {

struct ViolationClass
{
    const char *code, *name, *word; // the word tells which violations belong to it
};

// The first that fits; the last one takes the rest.
constexpr ViolationClass classes[] = {
    {"1", "违反交通信号灯", "信号灯"}, {"2", "超速行驶", "时速"},     {"3", "违法停车", "停车"},
    {"4", "违反标志标线", "标线"},     {"5", "不按车道行驶", "车道"}, {"0", "其他违法", ""},
};

const ViolationClass &classOf(const Violation &violation)
{
    return *std::ranges::find_if(classes,
                                 [&](const ViolationClass &each) { return violation.act.contains(each.word); });
}

QJsonObject record(const Violation &violation)
{
    const bool isRecorded = violation.state == Violation::Recorded;
    QJsonObject fields = facts(violation);
    fields["xh"] = violation.number;
    fields["hphm"] = violation.plate;
    fields["clbj"] = isRecorded ? "0" : "1";
    fields["jkbj"] = violation.state == Violation::Paid ? "1" : "0";
    fields["clsj"] = violation.decidedAt;
    return fields;
}

Answer notBound()
{
    return refused("该机动车未绑定");
}

// The counts are those of the records in the answer.
Answer ofVehicle(Call &call)
{
    const QString plate = call.text("hphm"), wanted = call.text("wfzt");
    if (!hasBound(call, plate))
        return notBound();
    QJsonArray lists[3];
    int points = 0;
    for (const auto state : {Violation::Recorded, Violation::Decided, Violation::Paid})
        if (wanted == u"0" || wanted == QString::number(state + 1))
            for (const Violation *violation : call.state<World>().violationsOf(plate, state)) {
                lists[state].prepend(record(*violation));
                points += state == Violation::Recorded ? violation->points : 0;
            }
    QJsonArray handled = lists[Violation::Decided];
    for (const QJsonValue paid : std::as_const(lists[Violation::Paid]))
        handled.append(paid);
    return QJsonObject{{"suv", lists[Violation::Recorded]},
                       {"vio", handled},
                       {"force", QJsonArray()},
                       {"surveilCount", QString::number(lists[Violation::Recorded].size())},
                       {"surveilScore", QString::number(points)},
                       {"vioCount", QString::number(lists[Violation::Decided].size())}};
}

Answer ofLicence(Call &call)
{
    QList<const Violation *> decided;
    for (const Violation &violation : call.state<World>().violations)
        if (violation.state != Violation::Recorded && violation.driver == call.user)
            decided.prepend(&violation);
    std::ranges::stable_sort(decided, std::greater(), &Violation::decidedAt);
    QList<QJsonObject> found;
    std::ranges::transform(decided, std::back_inserter(found),
                           [](const auto *violation) { return record(*violation); });
    return json::write(call.paged(found));
}

constexpr int photosOfEach = 3;

Answer detail(Call &call)
{
    const Violation *violation = call.state<World>().violation(call.text("xh"));
    if (!violation || !hasBound(call, violation->plate))
        return nothingFound();
    QJsonArray photos;
    for (int shot = 0; shot < photosOfEach; ++shot)
        photos.append(QString("http://%1/app/surveil/photo?xh=%2&shot=%3").arg(call.host, violation->number).arg(shot));
    return QJsonObject{{"photos", photos}};
}

// The car drives on from shot to shot.
Answer photo(Call &call)
{
    constexpr int wide = 330, firstLeft = 245, way = 55;
    const QImage road = drawRoad(call.text("xh").right(2).toInt() % roadScenes);
    return Answer::file(png(road.copy(firstLeft - way * call.text("shot").toInt(), 0, wide, road.height())));
}

QList<const Violation *> ofYear(Call &call)
{
    QList<const Violation *> found;
    for (const Violation &violation : call.state<World>().violations)
        if (violation.plate == call.text("hphm") && violation.time.startsWith(call.text("year")))
            found.append(&violation);
    return found;
}

Answer statistics(Call &call)
{
    if (!hasBound(call, call.text("hphm")))
        return notBound();
    QJsonArray found;
    for (const ViolationClass &each : classes) {
        int count = 0, fines = 0;
        for (const Violation *violation : ofYear(call))
            if (&classOf(*violation) == &each) {
                ++count;
                fines += violation->fine;
            }
        if (count > 0)
            found.append(QJsonObject{{"wffz", each.code},
                                     {"wfsm", each.name},
                                     {"wfsl", QString::number(count)},
                                     {"fkje", QString::number(fines)}});
    }
    return QJsonObject{{"vios", found}};
}

Answer ofClass(Call &call)
{
    if (!hasBound(call, call.text("hphm")))
        return notBound();
    QList<QJsonObject> found;
    for (const Violation *violation : ofYear(call))
        if (call.text("wffz") == classOf(*violation).code)
            found.prepend(facts(*violation));
    return json::write(call.paged(found));
}

const Handler handlers[] = {
    {"/uservio/allViosOneVeh", ofVehicle}, {"/uservio/drvvioquery", ofLicence}, {"/uservio/viosta", statistics},
    {"/uservio/viosta/detail", ofClass},   {"/surveil/detail", detail},         {"surveil/photo", photo, Access::Open},
};

} // namespace

} // namespace sandbox
