#include "core/PushMessageEntity.h"

#include "core/Json.h"
#include "core/Text.h"

static QString timeOrNow(const QString &time)
{
    return isValid(time) ? time : QDateTime::currentDateTime().toString("yyyy-MM-dd HH:mm");
}

std::optional<PushMessageEntity> PushMessageEntity::initMessageByPushNotification(const QJsonValue &payload)
{
    if (!payload.isObject())
        return {};
    const auto text = [&](const char *key) { return json::text(payload[QLatin1StringView(key)]); };
    return PushMessageEntity{.msgServerID = text("messageId"),
                             .msgid = "",
                             .title = text("title"),
                             .content = text("description"),
                             .servicetype = text("serviceType"),
                             .msgtype = text("messageType"),
                             .createtime = timeOrNow(text("messageTime")),
                             .messageUrl = text("contentId"),
                             .ck = text("ck"),
                             .messageTarget = text("msgTarget")};
}
