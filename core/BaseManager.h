#pragma once

#include "core/BaseBuffer.h"
#include "core/BaseServer.h"
#include "core/ErrorCodeToMsg.h"
#include "core/Text.h"
#include "platform/Timer.h"

// A feature's manager: one instance, one method a request, no state between them.
//
//     class FineManager : public BaseManager<FineManager>
template<class Manager>
class BaseManager
{
public:
    static Manager &shared()
    {
        static Manager manager;
        return manager;
    }
};

// What the response cache keeps of an earlier answer; without any, no answer comes.
template<class Data>
void answerFromCache(Answer<Data> answer, const QString &scope = {})
{
    std::optional<Data> kept;
    if constexpr (json::isA<Data, QList>)
        kept = BaseBuffer::getBufferDatas<typename Data::value_type>(scope);
    else
        kept = BaseBuffer::getBufferData<Data>(scope);
    if (kept)
        runLater(0, [answer = std::move(answer),
                     reply = Reply<Data>{.data = std::move(*kept), .codeIndex = ResultCodeList::Success}] {
            answer(reply);
        });
}

// False when the answer brings no such data.
template<class Data>
bool readData(const QJsonObject &answer, Data &data)
{
    return json::read(answer["data"], data);
}
inline bool readData(const QJsonObject &answer, QString &text)
{
    return json::read(answer["data"], text) && !text.isEmpty();
}
template<class Row>
bool readData(const QJsonObject &answer, ListPage<Row> &page)
{
    json::read(answer["totalCount"], page.totalCount);
    return json::read(answer["data"], page.data);
}

// Posts an envelope (a Ticket, as a rule) to the service.
template<class S, Envelope Entity>
void request(const Entity &entity, Answer<typename S::Data> answer)
{
    using Data = typename S::Data;
    BaseServer::Request sent{.path = S::path,
                             .host = SecurityAuth::shared().host(S::host),
                             .ticket = toJson(entity),
                             .startsSession = S::startsSession,
                             .outlivesSignIn = S::outlivesSignIn,
                             .wantsPicture = std::same_as<Data, Picture>};
    QString cacheScope;
    if constexpr (std::same_as<Entity, BaseTicket>) {
        if (isValid(entity.host))
            sent.host = withSlash(entity.host);
        sent.files = entity.files;
        cacheScope = entity.cacheScope;
    }
    if constexpr (S::isBuffered)
        if (!entity.loadCache.isNull())
            return answerFromCache<Data>(std::move(answer), cacheScope);

    const auto completed = [answer = std::move(answer), cacheScope](const BaseServer::ServerAnswer &got) {
        Reply<Data> reply = BaseServer::replyTo<Data>(got.outcome);
        if constexpr (std::same_as<Data, Picture>) {
            reply = reply.ok() ? BaseServer::pictureReply(got.body) : reply;
        } else if constexpr (!std::same_as<Data, Nothing>) {
            const bool hasData = readData(got.json, reply.data);
            if (reply.ok() && !hasData && (S::needsData || !json::saysNothing(got.json["data"])))
                reply = BaseServer::fixedReply<Data>(ResultCodeList::UnknownData);
            if constexpr (S::isBuffered)
                if (reply.ok() && hasData && got.isCurrent)
                    BaseBuffer::save(reply.data, cacheScope);
        }
        if constexpr (requires { S::deed; }) {
            reply.deed = S::deed;
            reply.isUnknown = got.isSent && (reply.codeIndex == ResultCodeList::TransportFailure ||
                                             reply.codeIndex == ResultCodeList::UnknownData);
            if (reply.isUnknown)
                reply.message = ErrorCodeToMsg::unknownOutcome(reply.message, S::shownAt.text);
            if (S::shownAt.reload && (reply.ok() || reply.isUnknown || S::reloadsWhenRefused))
                S::shownAt.reload();
        }
        if (answer)
            answer(reply);
    };
    if constexpr (requires { S::deed; })
        BaseServer::submit(sent, completed);
    else
        BaseServer::post(sent, completed);
}

// Posts a request model, with what the ticket adds to it.
template<class S, Record Param>
void request(const Param &param, Ticket ticket, Answer<typename S::Data> answer)
{
    ticket.data = jsonText(param);
    request<S>(ticket, std::move(answer));
}

template<class S, Record Param>
requires(!Envelope<Param>) void request(const Param &param, Answer<typename S::Data> answer)
{
    request<S>(param, Ticket{}, std::move(answer));
}

// A plain GET outside the packet protocol; the whole answer becomes the record, or the picture.
template<class T, Record Query = BaseParam>
void fetch(const QString &url, const Query &query, Answer<T> answer)
{
    BaseServer::get(BaseServer::withQuery(url, toJson(query)), [answer = std::move(answer)](const auto &body) {
        if (!body)
            return answer(BaseServer::fixedReply<T>(ResultCodeList::TransportFailure));
        if constexpr (std::same_as<T, Picture>) {
            answer(BaseServer::pictureReply(*body));
        } else {
            T data{};
            const auto sent = json::parse(*body);
            const bool isRead = sent && json::read(*sent, data);
            auto reply = BaseServer::fixedReply<T>(isRead ? ResultCodeList::Success : ResultCodeList::UnknownData);
            reply.data = std::move(data);
            answer(reply);
        }
    });
}
