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
        latest = this;
    }
    ~PausedSession()
    {
        const bool goesOn = isLasting();
        latest = nullptr;
        if (!goesOn)
            return;
        SecurityAuth &session = SecurityAuth::shared();
        session.clearSession(); // so that late answers don't count in the session that goes on
        session.setSessionId(id);
        session.setHostUrl(host);
    }
    PausedSession(const PausedSession &) = delete;
    PausedSession &operator=(const PausedSession &) = delete;

    // No answer can tell now that the signed-in user's session is lost.
    static bool isLasting() { return latest && latest->arrivals == SecurityAuth::shared().arrivals(); }

private:
    static inline const PausedSession *latest = nullptr; // there is one at a time

    const int arrivals = SecurityAuth::shared().arrivals();
    const QString id = SecurityAuth::shared().sessionId(), host = SecurityAuth::shared().hostUrl();
};
