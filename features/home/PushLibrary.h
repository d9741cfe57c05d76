#pragma once

/// Messages that the administration sends to this phone.
struct PushLibrary
{
    /// Makes the phone known to the push service and to the platform, and keeps what comes.
    static void configPushSetting();
    static void handleRemoteNotificationFromServer(const QJsonObject &payload);
};
