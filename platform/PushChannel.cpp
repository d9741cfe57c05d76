#include "platform/PushChannel.h"

#include "platform/Preferences.h"
#include "platform/Timer.h"

namespace {

QString installationId()
{
    const QString name = "pushToken";
    if (!Preferences::shared().value(name).isValid())
        Preferences::shared().set(name, QUuid::createUuid().toString(QUuid::WithoutBraces));
    return Preferences::shared().value(name).toString();
}

} // namespace

PushChannel &PushChannel::shared()
{
    static PushChannel channel;
    return channel;
}

void PushChannel::bind(const QString &app, const QString &key, std::function<void()> bound)
{
    if (key.isEmpty())
        return;
    runLater(0, [=, this, bound = std::move(bound)] {
        appId = app;
        token = userId = channelId = installationId();
        bound();
    });
}

void PushChannel::onMessage(std::function<void(const QJsonObject &)> handler)
{
    handler_ = std::move(handler);
    for (const QJsonObject &payload : std::exchange(waiting_, {}))
        handler_(payload);
}

bool PushChannel::receive(const QString &text)
{
    const QJsonDocument message = QJsonDocument::fromJson(text.toUtf8());
    if (!message.isObject())
        return false;
    if (handler_)
        handler_(message.object());
    else
        waiting_.push_back(message.object());
    return true;
}
