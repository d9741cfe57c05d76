#pragma once

#include "core/BaseManager.h"

/// Somebody who registers with another phone number than the one on file.
struct CheckIdentityAccessParam
{
    QString sfzmhm, sfzmmc; // number and kind of the identity document
    QString hphm, hpzl;     // the vehicle, where one was checked
    QString sjhm;
    QString accessEnum; // "1": checked by the licence, "0": by the vehicle
};
BOOST_DESCRIBE_STRUCT(CheckIdentityAccessParam, (), (sfzmhm, sfzmmc, hphm, hpzl, sjhm, accessEnum))

/// What the platform answers on the way besides a success.
enum IdentityAnswer {
    IdentityRefused = 11,
    IdentityKnown = 58, // it was proven before
    PhoneChanged = 59,  // and the registration goes on with the new number
    PhoneDiffers = 60   // from the one that is on file
};

/// Has an identity proven outside of the platform. Then the phone number on file may be changed, and the registration
/// is complete.
class IdentityManager : public BaseManager<IdentityManager>
{
public:
    /// Whether a proof is needed.
    void checkRealNameAuthEnvironment(const CheckIdentityAccessParam &param, Answer<Nothing> result);
    /// Answers what the outside payment app is to be asked.
    void authRequest(Answer<QString> result);
    void authResponse(const QString &authCode, Answer<Nothing> result);
    void modifyPhoneNum(const QString &sjhm, const QString &yzm, Answer<Nothing> result);
};
