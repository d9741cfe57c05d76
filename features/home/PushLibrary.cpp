#include "features/home/PushLibrary.h"

#include "core/MessageDBManager.h"
#include "core/RememberMe.h"
#include "platform/NotificationCenter.h"
#include "platform/PushChannel.h"
#include "ui/CommonManager.h"

namespace {

/// Once for each version of the app.
void uploadChannel()
{
    const PushChannel &channel = PushChannel::shared();
    const QString uploaded = "qiro_key_baiduchannelidflag_" + QCoreApplication::applicationVersion();
    if (!isValid(channel.userId) || !isValid(channel.channelId) || RememberMe::getBoolFromRememberMeByKey(uploaded))
        return;
    CommonManager::shared().uploadDeviceInfo({}, [uploaded](const Reply<Nothing> &reply) {
        if (reply.ok())
            RememberMe::setBoolRemembermeWithValue(true, uploaded);
    });
}

void registerToken()
{
    SecurityAuth::shared().pushToken = PushChannel::shared().token;
    uploadChannel();
}

} // namespace

void PushLibrary::configPushSetting()
{
    PushChannel &channel = PushChannel::shared();
    channel.onMessage(handleRemoteNotificationFromServer);
    channel.bind(qEnvironmentVariable("QIRO_PUSH_APP"), qEnvironmentVariable("QIRO_PUSH_KEY"), registerToken);
}

void PushLibrary::handleRemoteNotificationFromServer(const QJsonObject &payload)
{
    const QString forTheMessageCentre = "0";
    const auto message = PushMessageEntity::initMessageByPushNotification(payload);
    if (message && message->msgtype == forTheMessageCentre &&
        MessageDBManager::sharedInstance().insertSingleMessageDataByEty(*message))
        NotificationCenter::shared().post("reloadMyMessage");
}
