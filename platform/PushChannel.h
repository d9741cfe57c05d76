#pragma once

/// The service that brings messages to this phone. It reaches no desktop: there somebody brings them who starts the app
/// with a message, a JSON object, in place of an address.
class PushChannel
{
public:
    static PushChannel &shared();

    /// Registers the app, which the service knows by these, and says when the ids are there. Without a key they never
    /// are.
    void bind(const QString &app, const QString &key, std::function<void()> bound);

    /// Those that came before somebody asked for them follow at once.
    void onMessage(std::function<void(const QJsonObject &payload)> handler);
    /// False for a text that is no message.
    bool receive(const QString &text);

    QString token; // by which the system knows this phone
    QString appId, userId, channelId;
    QStringList tags; // groups whose messages come here too

private:
    std::function<void(const QJsonObject &)> handler_;
    std::vector<QJsonObject> waiting_;
};
