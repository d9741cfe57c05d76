#pragma once

#include "core/Json.h"
#include "core/MessageDBManager.h"

using HotRecommendMsg = HotRecommendMsgEntity;

struct MessageModel
{
    QString contentDetailHTML;
};

/// A recommended article with its body.
struct HotMessageModel : HotRecommendMsgEntity, MessageModel
{
};

/// Nothing when the value is no object.
inline std::optional<HotRecommendMsg> recommendedArticle(const QJsonValue &value)
{
    if (!value.isObject())
        return {};
    return HotRecommendMsg{.title = json::text(value["title"]),
                           .releasDate = json::text(value["time"]),
                           .contentId = json::text(value["contentid"]),
                           .imgUrl = json::text(value["imgurl"]),
                           .channelId = json::text(value["channelid"]),
                           .isReaded = json::scalar<bool>(value["isread"]).value_or(false)};
}
