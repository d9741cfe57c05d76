#pragma once

#include <memory>

/// Tells a person, one alert at a time, that the session is lost or the network is away, and leads to the sign-in.
class BaseNotificationCenter
{
public:
    static BaseNotificationCenter &instanceController();
    void start();
    /// False lets the next lost session be reported again; a sign-in does so.
    void setExpireFlag(bool reported) { sessionReported_ = reported; }

private:
    void reportSession(const char *message);
    void reportNetwork();

    const std::shared_ptr<void> owner_ = std::make_shared<int>();
    bool sessionReported_ = false, networkReported_ = false;
};
