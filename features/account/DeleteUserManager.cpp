#include "features/account/DeleteUserManager.h"

#include "core/RememberMe.h"
#include "features/signin/signin.h"
#include "ui/RootContainer.h"
#include "ui/Toast.h"

namespace {

struct deleteUserParam
{
    QString yy = "删除账号"; // the reason
};
BOOST_DESCRIBE_STRUCT(deleteUserParam, (), (yy))

template<Path path>
struct FarewellService : Service<path>
{
    static constexpr bool outlivesSignIn = true;
};
// clang-format off
struct deleteUserService : FarewellService<"/userinfo/deleteself"> {};
struct zantingUserService : FarewellService<"/userinfo/pauseself"> {};
// clang-format on

Answer<Nothing> thenLeave(const QString &farewell, Answer<Nothing> result)
{
    return [=, user = SecurityAuth::shared().username, result = std::move(result)](const Reply<Nothing> &reply) {
        // Whoever has signed in since stays, and is remembered.
        if (reply.ok() && RememberMe::keyChainByKey("qiroUserid") == user) {
            forgetStoredUser(Forget::Traces);
            if (SecurityAuth::shared().username == user)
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
