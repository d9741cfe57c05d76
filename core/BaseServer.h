#pragma once

#include "core/BaseParam.h"
#include "core/Reply.h"
#include "core/SecurityAuth.h"
#include "platform/NotificationCenter.h"

#include <QtGui/QImage>

// The path of a service, or another text that belongs to it.
template<size_t size>
struct Path
{
    char text[size];
    consteval Path(const char (&path)[size]) { std::copy_n(path, size, text); }
};

// A service is one line. Its name appears only here and in the requests:
//
//     struct FineSearchService : Service<"/fine/search", FinePaymentList> {};
//     struct CityByPositionService : Service<"/user/getCityByPosition", City, Host::National> {};
template<Path servicePath, class DataType = Nothing, Host module = Host::Session>
struct Service
{
    using Data = DataType;
    static constexpr const char *path = servicePath.text;
    static constexpr Host host = module;
    static constexpr bool needsData = false;      // a success without data is a failure, not one with nothing in it
    static constexpr bool startsSession = false;  // a sign-in: its answer's session counts whatever came before
    static constexpr bool isBuffered = false;     // the data of its successful answers goes to the response cache
    static constexpr bool outlivesSignIn = false; // its answer counts although the user has left meanwhile
};

// Where the user finds what has become of a submission, and how it is loaded there anew:
//
//     constexpr ShownAt feedback{"“意见反馈”", notify<"reloadFeedback">};
struct ShownAt
{
    const char *text;
    void (*reload)() = nullptr;
};

template<Path... names>
void notify()
{
    (NotificationCenter::shared().post(names.text), ...);
}

// What the user submits: he binds, pays, books, applies. Its line says what he does and where it shows:
//
//     struct BindVehicleService : Submission<"/userinfo/bind/veh", "绑定机动车", homepage> {};
//
// It ends in one of three ways: done, refused, or unknown, where the answer got lost or can't be used. Then the message
// says that it may have been done, and where to look. Unless it was refused, all that shows it is loaded anew before
// the answer comes. A screen takes the answer with submitted(), which names the deed to whoever has gone elsewhere.
// While it is under way the same isn't sent again: whoever went back and tries that hears that it may have been done.
template<Path servicePath, Path whatIsDone, const ShownAt &place, class DataType = Nothing, Host module = Host::Session>
struct Submission : Service<servicePath, DataType, module>
{
    static constexpr const char *deed = whatIsDone.text;
    static constexpr const ShownAt &shownAt = place;
    static constexpr bool needsData = !std::same_as<DataType, Nothing>;
    static constexpr bool reloadsWhenRefused = false;
};

// A submission that is refused when the same was done elsewhere: then, too, all that shows it is loaded anew.
template<class S>
struct Contested : S
{
    static constexpr bool reloadsWhenRefused = true;
};

// A ticket with loadCache is answered from the cache, or not at all: ask first with it and then without.
template<Path servicePath, class DataType, Host module = Host::Session>
struct BufferService : Service<servicePath, DataType, module>
{
    static constexpr bool isBuffered = true;
};

// One page of a list whose length the platform tells beside it:
//
//     struct YygetKsgbListService : Service<"/yy/getKsgbList", ListPage<ExamPlan>> {};
template<class Row>
struct ListPage
{
    QList<Row> data;
    int totalCount = 0; // of all pages together
};

// A picture from the platform. With nothing that decodes there is no picture: the reply is then a failure.
struct Picture
{
    QByteArray bytes;
    QImage image;
};
std::optional<Picture> decodePicture(const QByteArray &body);

namespace BaseServer {

struct Request
{
    QString path, host;
    QJsonObject ticket;
    QList<FileBlock> files;
    bool startsSession = false;
    bool outlivesSignIn = false;
    bool wantsPicture = false;

    bool operator==(const Request &) const = default;
};

struct ServerAnswer
{
    Reply<Nothing> outcome;
    QJsonObject json;       // the whole answer
    QByteArray body;        // a picture's, as it came
    bool isCurrent = false; // still the session that asked, so its data may be stored
    bool isSent = true;     // else the server never got to know of it
};

// Sends the request packet, follows the session headers, and turns the answer of a lost sign-in into the notification
// "toReLogin" or "OthersToReLogin" and a failure without words.
void post(const Request &request, std::function<void(const ServerAnswer &)> completed);

// The same, unless the user still waits for the answer to this very request. The codes that prove it may be others.
void submit(const Request &request, std::function<void(const ServerAnswer &)> completed);

// The session is followed only where the answer comes from one of the platform's own servers.
void get(const QUrl &url, std::function<void(const std::optional<QByteArray> &)> completed);

QUrl withQuery(const QString &url, const QJsonObject &query);

// The same outcome with other data, still to be filled in.
template<class T, class From>
Reply<T> replyTo(const Reply<From> &outcome)
{
    return {.codeIndex = outcome.codeIndex,
            .message = outcome.message,
            .code = outcome.code,
            .isUnknown = outcome.isUnknown,
            .deed = outcome.deed};
}

Reply<Nothing> fixedReply(int codeIndex); // with the index's own text

template<class T>
Reply<T> fixedReply(int codeIndex)
{
    return replyTo<T>(fixedReply(codeIndex));
}

Reply<Picture> pictureReply(const QByteArray &body);

} // namespace BaseServer

// Takes an answer whose data the caller wants as something else, such as a part of it.
template<class Data, class T, class Convert>
Answer<Data> converted(Answer<T> result, Convert convert)
{
    return [result = std::move(result), convert](const Reply<Data> &reply) {
        auto handed = BaseServer::replyTo<T>(reply);
        handed.data = std::invoke(convert, reply.data);
        result(handed);
    };
}

// A record that is itself what the server gets, instead of travelling in a ticket's data.
template<class T>
concept Envelope = Record<T> && requires(T record)
{
    record.encType;
};
