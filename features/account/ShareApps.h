#pragma once

#include <QByteArray>
#include <QString>

#include <functional>

/// Outside apps in which friends can be told about this one.
enum class ShareApp { Weibo, QQ, WeChat };
enum class ShareScene { Friend, Everybody };

struct ShareMessage
{
    ShareApp app;
    ShareScene scene;
    QString title, text, link;
    QByteArray picture = {}; // a JPEG
    QString mediaTag = {};
};

/// The clients of those apps. Without any of its own the phone has none of them.
struct ShareClients
{
    std::function<bool(ShareApp app)> isInstalled = [](ShareApp) { return false; };
    /// 0 where the app has taken the message, else its own number for what went wrong.
    std::function<int(const ShareMessage &message)> send = [](const ShareMessage &) { return 0; };
};
inline ShareClients shareClients;
