#include "core/BaseServer.h"

#include "core/ErrorCodeToMsg.h"
#include "core/HTTPClientManager.h"
#include "core/PausedSession.h"
#include "core/Text.h"
#include "platform/Image.h"
#include "platform/NotificationCenter.h"
#include "platform/Timer.h"

#include <QtCore/QUrlQuery>

using namespace ResultCodeList;

// Who asked, so that a late answer is not taken for his successor's.
struct Asker
{
    int generation = SecurityAuth::shared().generation(), arrivals = SecurityAuth::shared().arrivals();
    QString username = SecurityAuth::shared().username;

    bool isStillComing() const { return arrivals == SecurityAuth::shared().arrivals(); }
    bool hasSameSession() const { return generation == SecurityAuth::shared().generation(); }
    bool isGone() const { return !username.isEmpty() && username != SecurityAuth::shared().username; }
};

static BaseServer::ServerAnswer lostSignIn()
{
    return {.outcome = {.code = addresseeGone}};
}

static BaseServer::ServerAnswer read(const BaseServer::Request &request, const QByteArray &body, const KeyPair &keys)
{
    const auto json = decodeAnswer(body, keys);
    if (request.wantsPicture && !json)
        return {.outcome = BaseServer::fixedReply(Success), .body = body};
    if (!json)
        return {.outcome = BaseServer::fixedReply(UnknownData)};
    const QString code = json::text((*json)["code"]);
    return {.outcome = {.codeIndex = indexOf(code),
                        .message = ErrorCodeToMsg::serverMessage(json::text((*json)["message"])),
                        .code = code},
            .json = *json};
}

static void followSession(const HttpAnswer &answer, bool startsSession)
{
    SecurityAuth &session = SecurityAuth::shared();
    if (startsSession && !answer.sessionId.isEmpty())
        return session.startSession(answer.sessionId); // a mark beside it means the session before
    if (!answer.sessionId.isEmpty())
        session.setSessionId(answer.sessionId);
    if (answer.sessionExpired)
        session.clearSession();
}

static bool losesSignIn(const BaseServer::Request &request, const BaseServer::ServerAnswer &got,
                        const HttpAnswer &answer)
{
    const int index = got.outcome.codeIndex;
    const bool isMarked = answer.sessionExpired && !request.startsSession;
    return index == SessionExpired || index == SignedInElsewhere || (isMarked && index != Success);
}

static void announceLostSignIn(const QString &path, int codeIndex)
{
    if (codeIndex == SessionExpired)
        SecurityAuth::shared().clearSession();
    if (codeIndex == SignedInElsewhere)
        NotificationCenter::shared().post("OthersToReLogin");
    else if (path != u"/ssoProxy/logout")
        NotificationCenter::shared().post("toReLogin");
}

void BaseServer::post(const Request &request, std::function<void(const ServerAnswer &)> completed)
{
    const SecurityAuth &session = SecurityAuth::shared();
    const bool withDeviceKeys = request.ticket["encType"] == BaseTicket::deviceKeys;
    RequestPacket packet = session.newPacket(withDeviceKeys);
    const KeyPair keys = session.keysOf(packet);
    packet.json = request.ticket;
    packet.json["mobileSessionId"] = session.sessionId();
    packet.files = request.files;

    const QUrl url(request.host + (request.path.startsWith('/') ? "m" : "") + request.path);
    const auto posted = [=, asker = Asker()](const std::optional<HttpAnswer> &answer, bool isSent) {
        const bool isForNobody = asker.isGone() && !request.outlivesSignIn;
        if (!answer)
            return completed(isForNobody ? lostSignIn()
                                         : ServerAnswer{.outcome = fixedReply(TransportFailure), .isSent = isSent});
        if (request.startsSession && !asker.isStillComing())
            return completed(lostSignIn());
        ServerAnswer got = read(request, answer->body, keys);
        const bool current = got.isCurrent = asker.hasSameSession();
        if (current || request.startsSession)
            followSession(*answer, request.startsSession);
        const bool lost = losesSignIn(request, got, *answer);
        if (lost && current && !PausedSession::isLasting())
            announceLostSignIn(request.path, got.outcome.codeIndex);
        // Whoever registers or has forgotten his password has no sign-in to lose: he hears the server's own words.
        const bool hadSignIn = !withDeviceKeys || !(asker.username.isEmpty() || PausedSession::isLasting());
        if ((lost && hadSignIn) || isForNobody)
            return completed(lostSignIn());
        // Where a picture was asked for, an answer in words is none.
        completed(request.wantsPicture && !got.json.isEmpty() ? ServerAnswer{fixedReply(UnknownData)} : got);
    };
    HTTPClientManager::shared().post(url, encodeRequest(packet, keys), posted);
}

void BaseServer::submit(const Request &request, std::function<void(const ServerAnswer &)> completed)
{
    static QList<Request> underWay;
    Request deed = request;
    deed.ticket["username"] = SecurityAuth::shared().username;
    deed.ticket.remove("yzm");
    deed.ticket.remove("captcha");
    if (underWay.contains(deed))
        return runLater(0, [completed = std::move(completed)] {
            completed({.outcome = {.codeIndex = TransportFailure, .message = "此前的提交尚无结果"}});
        });
    underWay.append(deed);
    post(request, [deed, completed = std::move(completed)](const ServerAnswer &got) {
        underWay.removeOne(deed);
        completed(got);
    });
}

void BaseServer::get(const QUrl &url, std::function<void(const std::optional<QByteArray> &)> completed)
{
    HTTPClientManager::shared().get(url, [=, asker = Asker()](const std::optional<HttpAnswer> &answer) {
        const SecurityAuth &session = SecurityAuth::shared();
        const auto isFrom = [&](const QString &host) {
            return isValid(host) && QUrl(host).authority() == url.authority();
        };
        if (answer && asker.hasSameSession() && (isFrom(session.nationalUrl()) || isFrom(session.hostUrl())))
            followSession(*answer, false);
        completed(answer ? std::optional(answer->body) : std::nullopt);
    });
}

QUrl BaseServer::withQuery(const QString &url, const QJsonObject &query)
{
    QUrl result(url);
    QUrlQuery items(result);
    for (auto item = query.begin(); item != query.end(); ++item)
        items.addQueryItem(item.key(), QString::fromLatin1(QUrl::toPercentEncoding(json::text(item.value()))));
    if (!items.isEmpty())
        result.setQuery(items);
    return result;
}

Reply<Nothing> BaseServer::fixedReply(int codeIndex)
{
    return {.codeIndex = codeIndex, .message = ErrorCodeToMsg::errorToMsg(codeIndex), .code = codeAt(codeIndex)};
}

Reply<Picture> BaseServer::pictureReply(const QByteArray &body)
{
    const auto picture = decodePicture(body);
    auto reply = fixedReply<Picture>(picture ? Success : UnknownData);
    reply.data = picture.value_or(Picture());
    return reply;
}

static std::optional<Picture> decode(const QByteArray &bytes)
{
    const Image image = Image::fromData(bytes);
    return image.isNull() ? std::nullopt : std::optional(Picture{bytes, image.pixels()});
}

// Five bytes that say nothing precede the platform's pictures. Some servers send captchas without them.
std::optional<Picture> decodePicture(const QByteArray &body)
{
    constexpr int prefix = 5;
    const auto picture = decode(body.mid(prefix));
    return picture ? picture : decode(body);
}
