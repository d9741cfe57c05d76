#include "core/MessageDBManager.h"

#include "core/LocalKey.h"
#include "platform/Documents.h"
#include "platform/Seal.h"

static const QString everybody = "0";
static QString shownKey; // of the user whose messages show

// A check string is the digest of an identity number, which can be found by trying.
static QString keyOf(const QString &ck)
{
    return ck.isEmpty() ? QString("") : keyedName(ck);
}

// Messages name people, plates and fines. Earlier versions stored them as they are.
static QByteArray sealedText(const QString &text)
{
    return seal(text.toUtf8(), localKey());
}

static QString readableText(const QVariant &stored)
{
    const QByteArray text = stored.toByteArray();
    return QString::fromUtf8(unseal(text, localKey()).value_or(text));
}

static const QStringList schema{
    R"(CREATE TABLE IF NOT EXISTS PUSH_TABLE(
        ID INTEGER PRIMARY KEY AUTOINCREMENT, TABLE_PRO_TITLE TEXT, TABLE_PRO_CONTENT TEXT, TABLE_PRO_SERVICE_TYPE TEXT,
        TABLE_PRO_MSG_TYPE TEXT, TABLE_PRO_CREATE_TIME TEXT, "DELETE" INTEGER, ISREADED INTEGER, SERVER_ID TEXT, CK TEXT))",
    R"(CREATE TABLE IF NOT EXISTS RECOMMEND_TABLE(
        ID INTEGER PRIMARY KEY, TITLE TEXT, TIME TEXT, CONTENTID TEXT, IMGURL TEXT, CHANNELID TEXT, ISREAD INTEGER))"};

// A guest has no check string, and sees no message that was filed without one.
static const QString isShown = "(CK = '0' OR (CK = ? AND CK <> ''))";

MessageDBManager &MessageDBManager::sharedInstance()
{
    // Never destroyed: Qt's own list of databases goes first at the end of the program.
    static MessageDBManager &manager = *new MessageDBManager;
    return manager;
}

MessageDBManager::MessageDBManager() : database_(cachesPath() + "/MESSAGE_DB.sqlite", schema)
{
    // Earlier versions filed messages under the check string itself.
    for (const QVariantList &row : database_.run("SELECT DISTINCT CK FROM PUSH_TABLE WHERE length(CK) = 32").rows)
        database_.run("UPDATE PUSH_TABLE SET CK = ? WHERE CK = ?", {keyOf(row[0].toString()), row[0]});
}

void MessageDBManager::setUsernameCK(const QString &ck)
{
    shownKey = keyOf(ck);
}

static QString recipientOf(const PushMessageEntity &message)
{
    if (message.messageTarget == "SINGLE")
        return keyOf(message.ck);
    if (message.messageTarget == "GROUP")
        return message.ck.isEmpty() ? shownKey : keyOf(message.ck);
    return everybody;
}

bool MessageDBManager::insertSingleMessageDataByEty(const PushMessageEntity &message)
{
    const QString recipient = recipientOf(message);
    // What is for everybody names nobody, and can be read also after the key was lost.
    const auto stored = [&](const QString &text) {
        return recipient == everybody ? QVariant(text) : QVariant(sealedText(text));
    };
    return database_.runTogether([&] {
        return database_
                   .run("DELETE FROM PUSH_TABLE WHERE SERVER_ID = ? AND SERVER_ID <> '' AND CK = ?",
                        {message.msgServerID, recipient})
                   .ok &&
               database_
                   .run("INSERT INTO PUSH_TABLE VALUES (NULL, ?, ?, ?, ?, ?, 0, 0, ?, ?)",
                        {stored(message.title), stored(message.content), message.servicetype, message.msgtype,
                         message.createtime, message.msgServerID, recipient})
                   .ok;
    });
}

QList<PushMessageEntity> MessageDBManager::readMessage()
{
    QList<PushMessageEntity> messages;
    const auto stored =
        database_.run("SELECT SERVER_ID, ID, TABLE_PRO_TITLE, TABLE_PRO_CONTENT, TABLE_PRO_SERVICE_TYPE, "
                      "TABLE_PRO_MSG_TYPE, TABLE_PRO_CREATE_TIME, ISREADED, CK FROM PUSH_TABLE WHERE " +
                          isShown + " ORDER BY TABLE_PRO_CREATE_TIME DESC, ID DESC",
                      {shownKey});
    for (const QVariantList &row : stored.rows)
        messages.append({.msgServerID = row[0].toString(),
                         .msgid = row[1].toString(),
                         .title = readableText(row[2]),
                         .content = readableText(row[3]),
                         .servicetype = row[4].toString(),
                         .msgtype = row[5].toString(),
                         .createtime = row[6].toString(),
                         .isReaded = row[7].toBool(),
                         .ck = row[8].toString()});
    return messages;
}

bool MessageDBManager::readMessage(const QString &id, const QString &type)
{
    return type == "myMessage" && database_.run("UPDATE PUSH_TABLE SET ISREADED = 1 WHERE ID = ?", {id}).ok;
}

bool MessageDBManager::deleteSingleMessageDataByID(const QString &id)
{
    return database_.run("DELETE FROM PUSH_TABLE WHERE ID = ?", {id}).ok;
}

bool MessageDBManager::deleteAllMessage()
{
    return database_.run("DELETE FROM PUSH_TABLE WHERE " + isShown, {shownKey}).ok;
}

bool MessageDBManager::insertRecommendMessages(const QList<HotRecommendMsgEntity> &articles)
{
    return database_.runTogether([&] {
        return database_.run("DELETE FROM RECOMMEND_TABLE").ok &&
               std::ranges::all_of(articles, [this](const HotRecommendMsgEntity &article) {
                   return database_
                       .run("INSERT INTO RECOMMEND_TABLE VALUES (NULL, ?, ?, ?, ?, ?, ?)",
                            {article.title, article.releasDate, article.contentId, article.imgUrl, article.channelId,
                             article.isReaded})
                       .ok;
               });
    });
}

QList<HotRecommendMsgEntity> MessageDBManager::readRecommendMessages()
{
    QList<HotRecommendMsgEntity> articles;
    for (const QVariantList &row : database_.run("SELECT * FROM RECOMMEND_TABLE ORDER BY ID").rows)
        articles.append({row[1].toString(), row[2].toString(), row[3].toString(), row[4].toString(), row[5].toString(),
                         row[6].toBool()});
    return articles;
}
