#pragma once

#include "core/BaseServer.h"

// The sign-in. Its model travels as the request itself; after a success the manager calls SecurityAuth::signIn().
struct BaseUserLoginParam
{
    QString username, password; // the password percent-encoded
    QString usertype = "1", appid;
    QString encType = "1";
    QString captcha;
    QString phase = "prod2";
};
BOOST_DESCRIBE_STRUCT(BaseUserLoginParam, (), (username, password, usertype, appid, encType, captcha, phase))

struct BaseServerAuth : Service<"/ssoProxy/login", BaseUserLoginResultData, Host::National>
{
    static constexpr bool needsData = true, startsSession = true;
};
