#include "features/signin/IdentityManager.h"

#include "features/signin/signin.h"

namespace {

struct PhoneParam
{
    QString sjhm;
};
BOOST_DESCRIBE_STRUCT(PhoneParam, (), (sjhm))

// clang-format off
struct SMCheckService : Service<"/userinfo/checkIdentityAccess"> {};
struct SMAuthResService : Service<"/userinfo/requestIdentityAccess"> {};
struct SMModifySjhmService : Submission<"/userinfo/modifySjhmAndRegister", "注册账户", signInPage> {};
// clang-format on

struct SMAuthReqService : Service<"/userinfo/tbAcReq", QString>
{
    static constexpr bool needsData = true;
};

// The outside payment app is the only party that proves identities so far. A member can't be named like its key.
Ticket ticketFor(QJsonObject data)
{
    data["3RdidentityParty"] = "0";
    return {.data = QString::fromUtf8(QJsonDocument(data).toJson(QJsonDocument::Compact)),
            .encType = Ticket::deviceKeys};
}

} // namespace

void IdentityManager::checkRealNameAuthEnvironment(const CheckIdentityAccessParam &param, Answer<Nothing> result)
{
    request<SMCheckService>(param, Ticket{.encType = Ticket::deviceKeys}, std::move(result));
}

void IdentityManager::authRequest(Answer<QString> result)
{
    request<SMAuthReqService>(ticketFor({}), std::move(result));
}

void IdentityManager::authResponse(const QString &authCode, Answer<Nothing> result)
{
    request<SMAuthResService>(ticketFor({{"auth_code", authCode}}), std::move(result));
}

void IdentityManager::modifyPhoneNum(const QString &sjhm, const QString &yzm, Answer<Nothing> result)
{
    request<SMModifySjhmService>(PhoneParam{sjhm}, Ticket{.yzm = yzm, .encType = Ticket::deviceKeys},
                                 std::move(result));
}
