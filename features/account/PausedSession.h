#pragma once

#include "core/SecurityAuth.h"

/// While it lives, requests go out in nobody's session and may move to another province. Then whoever was there goes on
/// in his own, unless somebody has signed in or out meanwhile.
class PausedSession
{
public:
    PausedSession() { SecurityAuth::shared().clearSession(); }
    ~PausedSession()
    {
        SecurityAuth &session = SecurityAuth::shared();
        if (session.arrivals() != arrivals_)
            return;
        session.clearSession(); // so that late answers don't count in the session that goes on
        session.setSessionId(id_);
        session.setHostUrl(host_);
    }
    PausedSession(const PausedSession &) = delete;
    PausedSession &operator=(const PausedSession &) = delete;

private:
    const int arrivals_ = SecurityAuth::shared().arrivals();
    const QString id_ = SecurityAuth::shared().sessionId(), host_ = SecurityAuth::shared().hostUrl();
};
