#include "sandbox/Drawings.h"
#include "sandbox/Handler.h"
#include "sandbox/World.h"

// Penalty decisions as documents, and the offices and banks where they are dealt with.
namespace sandbox {

static Answer document(Call &call)
{
    const World &world = call.state<World>();
    const auto found = std::ranges::find(world.violations, call.text("jdsbh"), &Violation::decision);
    if (found == world.violations.end() || found->decision.isEmpty())
        return nothingFound();
    const Violation &violation = *found;
    const Licence licence = world.licences.value(violation.driver);
    return QJsonObject{{"jdsbh", violation.decision},
                       {"cljgmc", violation.police()},
                       {"dsr", licence.name},
                       {"dabh", licence.record.dabh},
                       {"sfzmhm", violation.driver},
                       {"zjcx", licence.record.zjcx},
                       {"lxfs", licence.contact.phone},
                       {"hphm", violation.plate},
                       {"cllxStr", world.vehicles.value(violation.plate).record.hpzlStr},
                       {"fzjgStr", "江苏省南京市公安局交通管理局车辆管理所"},
                       {"wfms", violation.act},
                       {"wfdz", violation.place},
                       {"fkje", QString::number(violation.fine)},
                       {"wfjfs", QString::number(violation.points)},
                       {"clsj", violation.decidedAt}};
}

static Answer code(Call &call)
{
    return Answer::picture(png(codePicture(call.text("jdsbh"), 200)));
}

static Answer outlets(Call &call)
{
    const QString office = call.office();
    QJsonArray found;
    for (const Office &place : call.state<World>().offices)
        if (place.businesses.contains(call.text("wdlxdm")) && place.office == (office.isEmpty() ? "苏A" : office))
            found.append(QJsonObject{{"wdmc", place.name},
                                     {"lxdz", place.address},
                                     {"lxdh", place.phones},
                                     {"gzsjfw", place.hours},
                                     {"ywfwms", place.services},
                                     {"gps", place.position}});
    return QJsonValue(found);
}

static const Handler handlers[] = {
    {"/surveil/jdsDetail", document},
    {"/surveil/jdsQrCode", code},
    {"/map/wdlb", outlets},
};

} // namespace sandbox
