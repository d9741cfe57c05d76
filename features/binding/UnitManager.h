#pragma once

#include "core/BaseManager.h"

/// A licence or a vehicle of the user, and the transport unit that he drives for with it.
struct Affiliation
{
    QString xh;                  // the record's number
    QString dabh;                // of a licence: its file number
    QString hphm, hpzl, hpzlStr; // of a vehicle: its plate
    QString dwmc, qybh;          // the unit's name and number
    QString yylxStr;             // what is transported
    QString gkshzt;              // how far the administration has got, see UnitReview

    bool isVehicle() const { return !hphm.isEmpty(); }
    bool operator==(const Affiliation &) const = default;
};
BOOST_DESCRIBE_STRUCT(Affiliation, (), (xh, dabh, hphm, hpzl, hpzlStr, dwmc, qybh, yylxStr, gkshzt))

/// What a state of review means, and what it allows.
struct UnitReview
{
    QString code, text;
    bool isAffiliated = false; // so it can be ended; else it can be applied for
    bool isPending = false;    // then neither

    static const UnitReview &of(const Affiliation &affiliation);
    static constexpr QLatin1StringView appliedFor{"0"}, endAskedFor{"4"};
};

struct SearUnitEntity
{
    QString dwmc, qybh, fzjg;      // name, number, issuing office
    QString aqlxr, aqlxdh, aqsjhm; // who answers for its safety
};
BOOST_DESCRIBE_STRUCT(SearUnitEntity, (), (dwmc, qybh, fzjg, aqlxr, aqlxdh, aqsjhm))

struct bidDriveUnitParam
{
    QString xh; // the driver's identity number, not that of a record
    QString yylx, jlzt, dabh, qybh, cyzgzh, fzrq, qyfzjg;
};
BOOST_DESCRIBE_STRUCT(bidDriveUnitParam, (), (xh, yylx, jlzt, dabh, qybh, cyzgzh, fzrq, qyfzjg))

struct BindjiCarParam
{
    QString xh; // the vehicle's record
    QString hpzl, hpzlStr, hphm, qybh, sfxsjly, sfgps, yylx, jlzt, ysfw, aqlxdh, aqlxr, aqsjhm, qyfzjg;
};
BOOST_DESCRIBE_STRUCT(BindjiCarParam, (),
                      (xh, hpzl, hpzlStr, hphm, qybh, sfxsjly, sfgps, yylx, jlzt, ysfw, aqlxdh, aqlxr, aqsjhm, qyfzjg))

/// Transport units, and what is asked of the administration about them.
class UnitManager : public BaseManager<UnitManager>
{
public:
    void licences(Answer<QList<Affiliation>> result);
    void vehicles(Answer<QList<Affiliation>> result);
    /// Whether the vehicle may apply.
    void checkOutCarbindUnit(const Affiliation &vehicle, Answer<Nothing> result);
    void unitsNamed(const QString &dwmc, Answer<QList<SearUnitEntity>> result);

    /// The lists hear of a change as "reloadbingunitdriver" or "reloadbingunitcar".
    void bindDriverUnit(const bidDriveUnitParam &application, Answer<Nothing> result);
    void bindCar(const BindjiCarParam &application, Answer<Nothing> result);
    void end(const Affiliation &affiliation, Answer<Nothing> result);
};
