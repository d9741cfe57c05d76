#pragma once

#include "core/BaseBuffer.h"
#include "core/BaseServer.h"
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
void answerFromCache(Answer<Data> answer)
{
    std::optional<Data> kept;
    if constexpr (!json::isA<Data, QList>)
        kept = BaseBuffer::getBufferData<Data>();
    else if (auto records = BaseBuffer::getBufferDatas<typename Data::value_type>(); !records.isEmpty())
        kept = std::move(records);
    if (kept)
        runLater(0, [answer = std::move(answer),
                     reply = Reply<Data>{.data = std::move(*kept), .codeIndex = ResultCodeList::Success}] {
            answer(reply);
        });
}

// Posts an envelope (a Ticket, as a rule) to the service.
template<class S, Envelope Entity>
void request(const Entity &entity, Answer<typename S::Data> answer)
{
    using Data = typename S::Data;
    if constexpr (S::isBuffered)
        if (!entity.loadCache.isNull())
            return answerFromCache<Data>(std::move(answer));

    BaseServer::Request sent{.path = S::path, .ticket = toJson(entity), .startsSession = S::startsSession};
    if constexpr (std::same_as<Entity, BaseTicket>) {
        sent.host = entity.host;
        sent.files = entity.files;
    }
    if (sent.host.isEmpty())
        sent.host = SecurityAuth::shared().host(S::host);
    sent.wantsPicture = std::same_as<Data, Picture>;

    BaseServer::post(sent, [answer = std::move(answer)](const BaseServer::ServerAnswer &got) {
        if (!answer)
            return;
        Reply<Data> reply = BaseServer::replyTo<Data>(got.outcome);
        if constexpr (std::same_as<Data, Picture>) {
            reply = reply.ok() ? BaseServer::pictureReply(got.body) : reply;
        } else if constexpr (!std::same_as<Data, Nothing>) {
            const bool hasData = json::read(got.json.value(QLatin1StringView(S::dataKey)), reply.data);
            if constexpr (S::isBuffered)
                if (reply.ok() && hasData && got.isCurrent)
                    BaseBuffer::save(reply.data);
        }
        answer(reply);
    });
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
            return answer(BaseServer::replyTo<T>(BaseServer::fixedReply(ResultCodeList::TransportFailure)));
        if constexpr (std::same_as<T, Picture>) {
            answer(BaseServer::pictureReply(*body));
        } else {
            const auto json = QJsonDocument::fromJson(*body);
            auto reply = BaseServer::replyTo<T>(
                BaseServer::fixedReply(json.isNull() ? ResultCodeList::UnknownData : ResultCodeList::Success));
            json::read(json.isArray() ? QJsonValue(json.array()) : QJsonValue(json.object()), reply.data);
            answer(reply);
        }
    });
}
