#pragma once

#include "core/SecurityAuth.h"

// While it lives, requests go out in nobody's session and may move to another province. Then whoever was there goes on
// in his own, unless somebody has signed in or out meanwhile.
class PausedSession
{
public:
    PausedSession()
    {
        SecurityAuth::shared().clearSession();
        latest_ = this;
    }
    ~PausedSession()
    {
        const bool goesOn = isLasting();
        latest_ = nullptr;
        if (!goesOn)
            return;
        SecurityAuth &session = SecurityAuth::shared();
        session.clearSession(); // so that late answers don't count in the session that goes on
        session.setSessionId(id_);
        session.setHostUrl(host_);
    }
    PausedSession(const PausedSession &) = delete;
    PausedSession &operator=(const PausedSession &) = delete;

    // No answer can tell now that the signed-in user's session is lost.
    static bool isLasting() { return latest_ && latest_->arrivals_ == SecurityAuth::shared().arrivals(); }

private:
    static inline const PausedSession *latest_ = nullptr; // there is one at a time

    const int arrivals_ = SecurityAuth::shared().arrivals();
    const QString id_ = SecurityAuth::shared().sessionId(), host_ = SecurityAuth::shared().hostUrl();
};
