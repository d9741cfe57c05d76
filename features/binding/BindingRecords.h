// What the administration keeps about a bound vehicle or licence, and what is asked of it.
#pragma once

#include "core/Json.h"

struct BindVehicleParam
{
    QString hpzl, hphm;
    QString djzsbh; // number of the registration certificate
    QString fdjh;   // the last six characters of the engine number
};
BOOST_DESCRIBE_STRUCT(BindVehicleParam, (), (hpzl, hphm, djzsbh, fdjh))

/// Names a vehicle, to unbind it or to ask for its contact details.
struct VehicleParam
{
    QString hpzl, hphm;
};
BOOST_DESCRIBE_STRUCT(VehicleParam, (), (hpzl, hphm))

/// A licence is named by its file number, or by its own number and the check sum that came with an SMS code.
struct BindDriveLicenseParam
{
    QString jszh, dabh, checksum;
};
BOOST_DESCRIBE_STRUCT(BindDriveLicenseParam, (), (jszh, dabh, checksum))

struct UnbindDriveLicenseParam
{
    QString dabh;
};
BOOST_DESCRIBE_STRUCT(UnbindDriveLicenseParam, (), (dabh))

struct ChangeDriveLicenseContactParam
{
    QString dzyx, sjhm, yzbm, lxzsxxdz;
};
BOOST_DESCRIBE_STRUCT(ChangeDriveLicenseContactParam, (), (dzyx, sjhm, yzbm, lxzsxxdz))

struct ChangeVehicleContactParam : ChangeDriveLicenseContactParam
{
    QString hpzl, hphm;
};
BOOST_DESCRIBE_STRUCT(ChangeVehicleContactParam, (ChangeDriveLicenseContactParam), (hpzl, hphm))

/// A vehicle that is still bound after another was unbound.
struct VehicleEntity
{
    QString cllx, cllxStr, zt, ztStr, xh, syr, clpp1, hphm, hpzl, hpzlStr;
    QString yqjyqzbfqz, qzbfqz, yxqz, fdjh, dzyx, sjhm, gxsj, dzjk, syxz, fzjg, local;
};
BOOST_DESCRIBE_STRUCT(VehicleEntity, (),
                      (cllx, cllxStr, zt, ztStr, xh, syr, clpp1, hphm, hpzl, hpzlStr, yqjyqzbfqz, qzbfqz, yxqz, fdjh,
                       dzyx, sjhm, gxsj, dzjk, syxz, fzjg, local))

struct VehicleUnbindData
{
    QJsonArray simpleDrvs;
    QList<VehicleEntity> simpleVehs;
};
BOOST_DESCRIBE_STRUCT(VehicleUnbindData, (), (simpleDrvs, simpleVehs))

/// A bound licence with its holder's contact details.
struct MyBindLicenseResult
{
    QString sfzmhm, sfzmmc, xm;
    QString dabh, xh, appFzjg, fzjg;
    QString zjcx, xczjcx;
    QString syyxqz, qfrq, yxqz, syrq;
    QString zt, ztstr, ljjf;
    QString sjhm, dzyx, lxzsxxdz, lxzsyzbm;
};
BOOST_DESCRIBE_STRUCT(MyBindLicenseResult, (),
                      (sfzmhm, sfzmmc, xm, dabh, xh, appFzjg, fzjg, zjcx, xczjcx, syyxqz, qfrq, yxqz, syrq, zt, ztstr,
                       ljjf, sjhm, dzyx, lxzsxxdz, lxzsyzbm))

/// A bound vehicle with its owner's contact details.
struct vehcontactData
{
    QString hphm, hpzl, hpzlStr;
    QString cllx, cllxStr, clpp1, clsbdh, clyt, syxz, zzz, fdjh;
    QString djzsbh, xh, fzjg, glbm, dcbj, dzjk, gxsj;
    QString qzbfqz, yqjyqzbfqz, yxqz, zt, ztStr;
    QString syr, sfzmhm, sfzmmc, sfzmmcStr;
    QString sjhm, dzyx, yzbm1;
};
BOOST_DESCRIBE_STRUCT(vehcontactData, (),
                      (hphm, hpzl, hpzlStr, cllx, cllxStr, clpp1, clsbdh, clyt, syxz, zzz, fdjh, djzsbh, xh, fzjg, glbm,
                       dcbj, dzjk, gxsj, qzbfqz, yqjyqzbfqz, yxqz, zt, ztStr, syr, sfzmhm, sfzmmc, sfzmmcStr, sjhm,
                       dzyx, yzbm1))
