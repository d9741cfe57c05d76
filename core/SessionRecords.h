#pragma once

#include "core/Json.h"

// The records of the signed-in user that the whole app reads through SecurityAuth.

struct BaseUserLoginResultDataUserInfo
{
    QString csmc;   // the city where the account is registered
    QString sfzmhm; // identity-document number, also the driving-licence number
    QString xm, sjhm;
    QString fzjg;   // issuing office of the place of registration
    QString sfzmmc; // kind of identity document
    QString yhlx;
    QString dzyx, yjdz;
    QString dwsx, dwmc, dwdd, qybh, zzjgdm, xzqhlb, tzfsfw;
    QString zt; // state letter of the driving licence
    QString gxsj, zcsj;
    QString jlzt, bz, sdrq;
    QString yzbm;
};
BOOST_DESCRIBE_STRUCT(BaseUserLoginResultDataUserInfo, (),
                      (csmc, sfzmhm, xm, sjhm, fzjg, sfzmmc, yhlx, dzyx, yjdz, dwsx, dwmc, dwdd, qybh, zzjgdm, xzqhlb,
                       tzfsfw, zt, gxsj, zcsj, jlzt, bz, sdrq, yzbm))

struct BaseUserLoginResultData
{
    QString enctn;    // the sign-in token
    QString userHost; // the provincial server that keeps the account
    BaseUserLoginResultDataUserInfo userinfo;
};
BOOST_DESCRIBE_STRUCT(BaseUserLoginResultData, (), (enctn, userHost, userinfo))

// A business that a vehicle or a licence is due for.
struct serviceMessagesData
{
    QString ywlx, ywlxmc, ywzt, blywmc, ywlj;
};
BOOST_DESCRIBE_STRUCT(serviceMessagesData, (), (ywlx, ywlxmc, ywzt, blywmc, ywlj))

struct drvsData
{
    QString sfzmhm; // empty: no licence is bound
    QString ljjf;   // points in the current period
    QString dbsl, yqsl;
    QString xszt;
    QList<serviceMessagesData> serviceMessages;
    QString yxqz, syrq, syyxqz, gxsj;
    QString zjcx, xczjcx;
    QString qfrq;
    QString ztStr;
    QString dabh, fzjg;

    // Derived here from the service messages: 0 normal, 1 pending, 2 overdue.
    int qmhz = 0, clhz = 0, jzsy = 0, stjjzm = 0;
};
BOOST_DESCRIBE_STRUCT(drvsData, (),
                      (sfzmhm, ljjf, dbsl, yqsl, xszt, serviceMessages, yxqz, syrq, syyxqz, gxsj, zjcx, xczjcx, qfrq,
                       ztStr, dabh, fzjg))

struct vehsData
{
    QString hpzl, hpzlStr, hphm;
    QString dbsl, yqsl;
    QString ztStr;
    QString yxqz;
    QString owner; // "1": the user's own
    QString xszt;
    QList<serviceMessagesData> serviceMessage;
    QString fzjg, xh;
    QString qzbfqz;
    QString syr;

    // Derived here by the vehicle screens.
    int jyStatus = 0, bfStatus = 0;
};
BOOST_DESCRIBE_STRUCT(vehsData, (),
                      (hpzl, hpzlStr, hphm, dbsl, yqsl, ztStr, yxqz, owner, xszt, serviceMessage, fzjg, xh, qzbfqz,
                       syr))
