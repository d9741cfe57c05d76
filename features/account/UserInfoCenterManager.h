#pragma once

#include "core/BaseManager.h"

class QImage;

/// What a person may change of his account by himself. All of it is sent each time.
struct ChangeUserInfoParam
{
    QString dzyx; // e-mail
    QString yjdz; // postal address
    QString yzbm; // postcode
};
BOOST_DESCRIBE_STRUCT(ChangeUserInfoParam, (), (dzyx, yjdz, yzbm))

struct VerifyPwdInfoParam
{
    QString yhdh; // identity number
    QString xm, sjhm, password;
};
BOOST_DESCRIBE_STRUCT(VerifyPwdInfoParam, (), (yhdh, xm, sjhm, password))

/// The signed-in user's account, and the way back into a suspended one.
class UserInfoCenterManager : public BaseManager<UserInfoCenterManager>
{
public:
    /// SMS codes go to the phone that the last answer named.
    void getUserInfo(Answer<BaseUserLoginResultDataUserInfo> result);
    /// The same as the last answer had it; no answer comes when there was none.
    void keptUserInfo(Answer<BaseUserLoginResultDataUserInfo> result);

    void changeUserInfo(const ChangeUserInfoParam &param, Answer<Nothing> result);
    /// Afterwards the photo is also on this phone, for the user who sent it.
    void changePhoto(const QImage &photo, Answer<Nothing> result);

    /// The steps of a change of the phone: a code sent to the present one, then the new number with its own.
    void checkPhoneCode(const QString &code, Answer<Nothing> result);
    void updateUserPhone(const QString &phone, const QString &code, Answer<Nothing> result);

    /// The steps back into a suspended account, at its own server. The first answers with the account's phone.
    void verifyPwdInfo(const VerifyPwdInfoParam &param, Answer<QString> result);
    void enableSuspendedAccount(const QString &code, Answer<Nothing> result);
};
