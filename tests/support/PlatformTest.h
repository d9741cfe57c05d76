#pragma once

#include "core/BaseManager.h"
#include "core/BaseServerAuth.h"
#include "sandbox/Sandbox.h"

#include <gmock/gmock.h>

// Runs the event loop until the condition holds; false when it never does.
inline bool waitUntil(const std::function<bool()> &condition, double seconds = 10)
{
    QDeadlineTimer deadline(qint64(seconds * 1000));
    while (!condition() && !deadline.hasExpired())
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents | QEventLoop::AllEvents, 20);
    return condition();
}

// The reply to a request that is made by calling start with an answer.
template<class T>
Reply<T> replyOf(const std::function<void(Answer<T>)> &start)
{
    const auto got = std::make_shared<std::optional<Reply<T>>>();
    start([got](const Reply<T> &reply) { *got = reply; });
    EXPECT_FALSE(*got) << "an answer must not come before the request returns";
    EXPECT_TRUE(waitUntil([&] { return got->has_value(); })) << "no answer came";
    return got->value_or(Reply<T>());
}

template<class S, class... What>
Reply<typename S::Data> ask(const What &...what)
{
    return replyOf<typename S::Data>([&](const auto &answer) { request<S>(what..., answer); });
}

// An app without a window, and the local platform beside it.
struct PlatformTest : testing::Test
{
    const QString user = "320106198511234023", otherUser = "110101199003078515", thirdUser = "440305199208152312",
                  password = "Qiro2024";

    std::unique_ptr<Sandbox> platform = std::make_unique<Sandbox>();

    PlatformTest() { qputenv("QIRO_SERVER", platform->nationalUrl().toUtf8()); }

    Reply<BaseUserLoginResultData> signIn(const QString &who, const QString &with, const QString &captcha = {}) const
    {
        const auto reply =
            ask<BaseServerAuth>(BaseUserLoginParam{.username = who, .password = with, .captcha = captcha});
        if (reply.ok())
            SecurityAuth::shared().signIn(who, with, reply.data);
        return reply;
    }

    void signIn() const { ASSERT_TRUE(signIn(user, password).ok()); }
};
