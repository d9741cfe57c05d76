#pragma once

// A message of the message centre.
struct PushMessageEntity
{
    QString msgServerID; // the server's number
    QString msgid;       // the store's own, empty before it is stored
    QString title, content;
    QString servicetype; // four-digit business code
    QString msgtype;
    QString createtime; // "yyyy-MM-dd HH:mm"
    QString messageUrl; // not stored
    bool isReaded = false, isDelete = false;
    QString ck;            // the recipient's key
    QString messageTarget; // "SINGLE" or "GROUP"; not stored

    // Nothing when the payload is no object.
    static std::optional<PushMessageEntity> initMessageByPushNotification(const QJsonValue &payload);
};
