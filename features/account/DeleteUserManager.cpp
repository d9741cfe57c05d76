#include "features/account/DeleteUserManager.h"

#include "features/signin/signin.h"
#include "ui/RootContainer.h"
#include "ui/Toast.h"

namespace {

struct deleteUserParam
{
    QString yy = "删除账号"; // the reason
};
BOOST_DESCRIBE_STRUCT(deleteUserParam, (), (yy))

// clang-format off
struct deleteUserService : Service<"/userinfo/deleteself"> {};
struct zantingUserService : Service<"/userinfo/pauseself"> {};
// clang-format on

Answer<Nothing> thenLeave(const QString &farewell, Answer<Nothing> result)
{
    return [=, result = std::move(result)](const Reply<Nothing> &reply) {
        if (reply.ok()) {
            forgetStoredUser(Forget::Traces);
            RootContainer::shared().signOut();
            makeToastOnKeyWindow(farewell);
        }
        result(reply);
    };
}

} // namespace

void DeleteUserManager::deleteUser(const QString &code, Answer<Nothing> result)
{
    request<deleteUserService>(deleteUserParam{}, Ticket{.yzm = code, .gnid = "9013"},
                               thenLeave("删除完成", std::move(result)));
}

void DeleteUserManager::zantingUser(const QString &code, Answer<Nothing> result)
{
    request<zantingUserService>(BaseParam{}, Ticket{.yzm = code, .gnid = "9202"},
                                thenLeave("暂停完成", std::move(result)));
}
