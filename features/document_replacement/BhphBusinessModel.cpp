#include "features/document_replacement/BhphBusinessModel.h"

#include "ui/Text.h"

static bool isYes(const QString &flag)
{
    return integerValue(flag) == 1;
}

QList<Appsqyy> BhphBusinessModel::reasonsFor(const Appywyy &business) const
{
    QList<Appsqyy> found;
    for (const QChar key : business.sqyykey)
        std::ranges::copy_if(appsqyy, std::back_inserter(found),
                             [key](const Appsqyy &reason) { return reason.ywyyKey == key; });
    return found;
}

DeliveryRules deliveryRules(const BhphBusinessModel &business, bool isPlate)
{
    if (!isPlate)
        return {.canBePickedUp = isYes(business.pzywsfzq)};
    const bool canBePosted = isYes(business.vehhpnfyj);
    return {canBePosted, !canBePosted || isYes(business.vehhpzq)};
}

std::optional<TemporaryPlateRules> temporaryPlateRules(const BhphBusinessModel &business, bool arePlatesPosted)
{
    if (!isYes(business.vehsflp))
        return {};
    const bool mustComeAlong = arePlatesPosted && business.hpnfddyj == u"0";
    const bool isOptional = business.hpnfddyj == u"0" || business.hpnfddyj == u"1";
    return TemporaryPlateRules{isOptional && !mustComeAlong, !mustComeAlong && business.pzywsfzq != u"0"};
}
