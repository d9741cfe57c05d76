#pragma once

// The service that brings messages to this phone. A desktop has none: nothing registers here, so the ids stay empty.
struct PushChannel
{
    static PushChannel &shared();

    QString appId, userId, channelId;
    QStringList tags; // groups whose messages come here too
};
