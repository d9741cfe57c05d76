#pragma once

#include "core/Json.h"

/// Why somebody applies, such as "遗失".
struct Appsqyy
{
    QString ywyyKey, ywyyValue;
};
BOOST_DESCRIBE_STRUCT(Appsqyy, (), (ywyyKey, ywyyValue))

/// What he applies for: to have something replaced, or exchanged.
struct Appywyy
{
    QString ywyyKey, ywyyValue;
    QString sqyykey; // the keys of its application reasons, a character each
};
BOOST_DESCRIBE_STRUCT(Appywyy, (), (ywyyKey, ywyyValue, sqyykey))

struct InsuranceModel
{
    QString sxrq, zzrq; // its first and last day
    QString xh, hpzl, hphm;
};
BOOST_DESCRIBE_STRUCT(InsuranceModel, (), (sxrq, zzrq, xh, hpzl, hphm))

/// A replacement as the server allows it for one vehicle. Flags are "1" or "0".
struct BhphBusinessModel
{
    struct Vehicle
    {
        QString fzjg;
    };

    QString ywlx, appywmc;      // its code and name
    QString gbf, lpgbf;         // what it costs in yuan, and what a temporary plate adds
    QString pzywsfzq;           // the permit, the sticker or the temporary plate may be picked up
    QString vehhpnfyj, vehhpzq; // the plates may be posted, may be picked up
    QString hpnfddyj;           // they may be posted although nobody wants a temporary plate
    QString vehsflp;            // a temporary plate is on offer
    Vehicle veh;
    QList<Appywyy> appywyy;
    QList<Appsqyy> appsqyy; // of all of them
    InsuranceModel netVehInsure;

    /// In the order of its keys.
    QList<Appsqyy> reasonsFor(const Appywyy &business) const;
};
BOOST_DESCRIBE_STRUCT(BhphBusinessModel::Vehicle, (), (fzjg))
BOOST_DESCRIBE_STRUCT(BhphBusinessModel, (),
                      (ywlx, appywmc, gbf, lpgbf, pzywsfzq, vehhpnfyj, vehhpzq, hpnfddyj, vehsflp, veh, appywyy,
                       appsqyy, netVehInsure))

/// How the documents themselves may reach the user.
struct DeliveryRules
{
    bool canBePosted = true, canBePickedUp = true;
    friend bool operator==(const DeliveryRules &, const DeliveryRules &) = default;
};
/// Plates have rules of their own.
DeliveryRules deliveryRules(const BhphBusinessModel &business, bool isPlate);

/// What is left to choose about the temporary plate, which bridges the time until the others are there.
struct TemporaryPlateRules
{
    bool isOptional = true, canBePickedUp = true;
    friend bool operator==(const TemporaryPlateRules &, const TemporaryPlateRules &) = default;
};
/// None where there is no such plate.
std::optional<TemporaryPlateRules> temporaryPlateRules(const BhphBusinessModel &business, bool arePlatesPosted);
