#include "features/account/DeleteUserManager.h"

#include "core/RememberMe.h"
#include "features/signin/signin.h"
#include "ui/RootContainer.h"

namespace {

struct deleteUserParam
{
    QString yy = "删除账号"; // the reason
};
BOOST_DESCRIBE_STRUCT(deleteUserParam, (), (yy))

template<Path path, Path deed>
struct FarewellService : Submission<path, deed, signInPage>
{
    static constexpr bool outlivesSignIn = true;
};
// clang-format off
struct deleteUserService : FarewellService<"/userinfo/deleteself", "删除账户"> {};
struct zantingUserService : FarewellService<"/userinfo/pauseself", "暂停账户"> {};
// clang-format on

Answer<Nothing> thenLeave(Answer<Nothing> result)
{
    return [=, user = SecurityAuth::shared().username, result = std::move(result)](const Reply<Nothing> &reply) {
        const bool isThere = SecurityAuth::shared().username == user;
        // Whoever has signed in since stays, and is remembered.
        if (reply.ok() && RememberMe::keyChainByKey("qiroUserid") == user) {
            forgetStoredUser(Forget::Traces);
            if (isThere)
                RootContainer::shared().signOut();
        }
        result(isThere ? reply : Reply<Nothing>());
    };
}

} // namespace

void DeleteUserManager::deleteUser(const QString &code, Answer<Nothing> result)
{
    request<deleteUserService>(deleteUserParam{}, Ticket{.yzm = code, .gnid = "9013"}, thenLeave(std::move(result)));
}

void DeleteUserManager::zantingUser(const QString &code, Answer<Nothing> result)
{
    request<zantingUserService>(BaseParam{}, Ticket{.yzm = code, .gnid = "9202"}, thenLeave(std::move(result)));
}
