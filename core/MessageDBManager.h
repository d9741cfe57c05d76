#pragma once

#include "core/Database.h"
#include "core/PushMessageEntity.h"

// An article that the server recommends.
struct HotRecommendMsgEntity
{
    QString title, releasDate, contentId, imgUrl, channelId;
    bool isReaded = false;
};

// The messages that this device received, those of all its users.
class MessageDBManager
{
public:
    static MessageDBManager &sharedInstance();
    MessageDBManager();

    // Whose messages are shown beside those for everybody: the signed-in user's check string; empty for a guest.
    static void setUsernameCK(const QString &usernameCK);

    // Replaces an earlier message to the same recipient with the same server number.
    bool insertSingleMessageDataByEty(const PushMessageEntity &message);

    QList<PushMessageEntity> readMessage();                   // newest first
    bool readMessage(const QString &id, const QString &type); // marks it read; only the type "myMessage" can be
    bool deleteSingleMessageDataByID(const QString &id);
    bool deleteAllMessage(); // those that readMessage() shows

    bool insertRecommendMessages(const QList<HotRecommendMsgEntity> &articles); // in place of the earlier ones
    QList<HotRecommendMsgEntity> readRecommendMessages();

private:
    Database database_;
};
