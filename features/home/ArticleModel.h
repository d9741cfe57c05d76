#pragma once

#include "core/PushMessageEntity.h"

/// A row of the message centre.
struct ArticleModel
{
    QString title, imageUrl;
    QString createTime; // "yyyy-MM-dd HH:mm"
    QString contentid;  // of the stored message
    QString type;       // four-digit business code
    QString miaoshu, content, contentUrl;
    bool isRead = false;
    bool isAttached = false; // unfolded

    static ArticleModel of(const PushMessageEntity &message)
    {
        return {.title = message.title,
                .createTime = message.createtime,
                .contentid = message.msgid,
                .type = message.servicetype,
                .content = message.content,
                .isRead = message.isReaded};
    }
};

/// The messages stored on this phone for everybody and for the user, newest first.
struct MyMessageModel
{
    QList<ArticleModel> messages;
    int unReadCount = 0;
};
