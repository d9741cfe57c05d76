#pragma once

#include "core/Json.h"

struct UserRegisterParam
{
    QString sfzmmc, sfzmhm; // kind and number of the identity document
    QString password1, password2;
    QString xm, sjhm, dzyx;
    QString fzjg; // issuing office of the place of registration
};
BOOST_DESCRIBE_STRUCT(UserRegisterParam, (), (sfzmmc, sfzmhm, password1, password2, xm, sjhm, dzyx, fzjg))

struct RegisterCheckUserDrvParam
{
    QString dabh; // file number of the driving licence
};
BOOST_DESCRIBE_STRUCT(RegisterCheckUserDrvParam, (), (dabh))

struct RegisterCheckUserVehParam
{
    QString hpzl, hphm;
    QString djzsbh; // number of the registration certificate
    QString fdjh;   // engine number
};
BOOST_DESCRIBE_STRUCT(RegisterCheckUserVehParam, (), (hpzl, hphm, djzsbh, fdjh))

/// How somebody who registers proves who he is. The numbers are the platform's.
enum class RegisterType { Driver = 0, VehicleOwner = 1, Learner = 5, NewCarOwner = 6 };

/// What the three steps of a registration have gathered.
struct LoginRegisterModel
{
    RegisterType registerType = RegisterType::Driver;
    QString codeNumber; // a picture code, where the platform asks for one
    QString phoneCode;  // the SMS code
    UserRegisterParam registerParam;
    RegisterCheckUserVehParam checkVehParam;
    RegisterCheckUserDrvParam checkDrvParam;
};
