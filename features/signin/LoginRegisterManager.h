#pragma once

#include "core/BaseManager.h"
#include "core/BaseServerAuth.h"
#include "features/signin/LoginRegisterModel.h"
#include "features/signin/UserModel.h"

/// The credentials of one attempt to sign in.
struct Authentication
{
    QString username, password;
    QString verifyCode = {}; // what the picture says, once the platform asks for it
};

struct FindPwdFindUserParam
{
    QString yhdh; // identity number
    QString yhlx = "1";
    QString xm;
};
BOOST_DESCRIBE_STRUCT(FindPwdFindUserParam, (), (yhdh, yhlx, xm))

struct ChangePasswordParam
{
    QString oldpasswd, newpasswd1, newpasswd2;
};
BOOST_DESCRIBE_STRUCT(ChangePasswordParam, (), (oldpasswd, newpasswd1, newpasswd2))

/// Signs in, registers, and recovers forgotten passwords.
class LoginRegisterManager : public BaseManager<LoginRegisterManager>
{
public:
    /// A success makes this user the session's and remembers him for the next start. Pictures and groups follow later.
    void login(const Authentication &user, Answer<BaseUserLoginResultData> result);

    /// The steps of a registration, on the server of its place.
    void registerFirstByUser(const LoginRegisterModel &user, Answer<Nothing> result);
    /// Checks the licence or the vehicle. Who has neither is asked whether he may register as what he says.
    void registerSecondByUser(const LoginRegisterModel &user, Answer<Nothing> result);
    void registerThreeByUser(const LoginRegisterModel &user, Answer<Nothing> result);

    /// The steps of a recovery. The first answers with the account's phone.
    void findPwdFirstStep(const UserModel &user, Answer<QString> result);
    void findPwdSecondStep(const UserModel &user, Answer<Nothing> result);
    void findPwdThirdStep(const UserModel &user, Answer<Nothing> result);
    void findAccountServer(const FindPwdFindUserParam &user, Answer<Nothing> result);

    /// The signed-in user's password. This phone keeps the old one until he has signed in with the new one.
    void changePwd(const ChangePasswordParam &param, Answer<Nothing> result);

    /// The signed-in user's push groups and picture.
    void fetchPushTags();
    void getUserHeadPortrait();
};
