#include "sandbox/Sandbox.h"

#include "sandbox/Sessions.h"

#include <QtCore/QUrlQuery>
#include <QtHttpServer/QAbstractHttpServer>
#include <QtHttpServer/QHttpServerRequest>
#include <QtNetwork/QTcpSocket>

using namespace sandbox;

static const QString basePath = "/app/";

static QString url(quint16 port)
{
    return "http://127.0.0.1:" + QString::number(port) + basePath;
}

namespace {

struct Control
{
    std::optional<Answer> answer;
    std::chrono::milliseconds delay{0};
    bool cutOff = false;
};

struct Visits
{
    int count = 0;
    Call last;
};

struct Reception
{
    Call call;
    std::optional<KeyPair> keys; // for the answer
};

Answer sessionIsOver()
{
    return Answer::refusal("E100000", "登录已过期，请重新登录");
}

Answer noSuchService(const QString &path)
{
    qInfo().noquote() << "no such service:" << path;
    return Answer::refusal("E404404", "没有这项服务");
}

QByteArray header(const QHttpServerRequest &request, QByteArrayView name)
{
    for (const auto &[key, value] : request.headers())
        if (key.compare(name, Qt::CaseInsensitive) == 0)
            return value;
    return {};
}

QString servicePath(const QUrl &url)
{
    const QString path = url.path().mid(basePath.size());
    return path.startsWith(u"m/") ? path.mid(1) : path;
}

void write(QTcpSocket *socket, const QList<QByteArray> &headers, const QByteArray &body, bool cutOff)
{
    socket->write("HTTP/1.1 200 OK\r\nContent-Length: " + QByteArray::number(body.size()) + "\r\n");
    for (const QByteArray &line : headers)
        socket->write(line + "\r\n");
    socket->write("\r\n" + (cutOff ? body.first(body.size() / 2) : body));
    if (cutOff) {
        socket->flush();
        socket->abort();
    }
}

} // namespace

class Sandbox::Server : public QAbstractHttpServer
{
public:
    explicit Server(Memory &memory) : memory_(memory) {}

    QMap<QString, Control> controls;
    QMap<QString, Visits> visits;

protected:
    bool handleRequest(const QHttpServerRequest &request, QTcpSocket *socket) override
    {
        const auto reception = receive(request);
        if (!reception) {
            // Made with keys that nobody has here, as after a restart of this server.
            write(socket, {}, bodyOf(sessionIsOver(), {}), false);
            return true;
        }
        Call call = reception->call;
        visits[call.path] = {visits[call.path].count + 1, call};
        const Control control = controls.value(call.path);
        const QPointer<QTcpSocket> to = socket;
        QTimer::singleShot(control.delay, this, [=, this, keys = reception->keys]() mutable {
            const Answer answer = control.answer ? *control.answer : answerTo(call);
            if (to)
                write(to, headersOf(call, answer), bodyOf(answer, keys), control.cutOff);
        });
        return true;
    }

    void missingHandler(const QHttpServerRequest &, QTcpSocket *) override {}

private:
    std::optional<KeyPair> keysOf(RequestPacket::Keys kind, const QString &owner)
    {
        if (kind == RequestPacket::Device)
            return KeyPair::from(owner);
        const auto &sessions = memory_.of<Sessions>().byId;
        return sessions.contains(owner) ? std::optional(KeyPair::from(sessions[owner].token)) : std::nullopt;
    }

    std::optional<Reception> receive(const QHttpServerRequest &request)
    {
        Reception reception;
        Call &call = reception.call;
        call.memory = &memory_;
        call.path = servicePath(request.url());
        call.provinceUrl = url(serverPorts().last());
        call.host = QString::fromLatin1(header(request, "Host"));
        call.visitor = QString::fromLatin1(header(request, "Cookie"));
        if (call.visitor.isEmpty())
            call.visitor = "visitor=" + QUuid::createUuid().toString(QUuid::Id128);

        if (request.method() == QHttpServerRequest::Method::Get) {
            for (const auto &[key, value] : request.query().queryItems(QUrl::FullyDecoded))
                call.data[key] = value;
            return reception;
        }
        const auto packet = decodeRequest(
            request.body(), [&](auto kind, const QString &owner) { return reception.keys = keysOf(kind, owner); });
        if (!packet)
            return {};
        call.ticket = packet->json;
        call.data = QJsonDocument::fromJson(packet->json["data"].toString().toUtf8()).object();
        call.files = packet->files;
        const Session session = memory_.of<Sessions>().byId.value(call.ticket["mobileSessionId"].toString());
        call.user = session.state == Session::Valid ? session.user : QString();
        return reception;
    }

    Answer answerTo(Call &call)
    {
        const Handler *handler = Handler::find(call.path);
        if (!handler)
            return noSuchService(call.path);
        if (handler->access == Access::Open || !call.user.isEmpty())
            return handler->answer(call);
        const Session session = memory_.of<Sessions>().byId.value(call.ticket["mobileSessionId"].toString());
        return session.state == Session::TakenOver ? Answer::refusal("E100503", "您的账号已在其他设备登录")
                                                   : sessionIsOver();
    }

    static QList<QByteArray> headersOf(const Call &call, const Answer &answer)
    {
        QList<QByteArray> headers = {"Set-Cookie: " + call.visitor.toLatin1() + "; Path=" + basePath.toLatin1()};
        if (!answer.sessionId.isEmpty())
            headers += "mobileSessionId: " + answer.sessionId.toLatin1();
        if (answer.endsSession)
            headers += "mobileSidExpiredTag: true";
        if (answer.raw.startsWith('<'))
            headers += "Content-Type: text/html; charset=utf-8";
        return headers;
    }

    static QByteArray bodyOf(const Answer &answer, const std::optional<KeyPair> &keys)
    {
        if (!answer.raw.isEmpty())
            return answer.raw;
        QJsonObject json = answer.members;
        json["code"] = answer.code;
        json["message"] = answer.message;
        if (!answer.data.isUndefined())
            json["data"] = answer.data;
        return encodeAnswer(json, keys);
    }

    Memory &memory_;
};

Sandbox::Sandbox(quint16 nationalPort, quint16 provincePort) : server_(new Server(memory_))
{
    for (const quint16 port : {nationalPort, provincePort})
        if (server_->listen(QHostAddress::LocalHost, port) == 0)
            qFatal("Cannot listen on port %d", port);
}

Sandbox::~Sandbox() = default;

QString Sandbox::nationalUrl() const
{
    return url(server_->serverPorts().first());
}

QString Sandbox::provinceUrl() const
{
    return url(server_->serverPorts().last());
}

void Sandbox::answerWith(const QString &path, const Answer &answer)
{
    server_->controls[path].answer = answer;
}

void Sandbox::refuse(const QString &path, const QString &code, const QString &message)
{
    answerWith(path, Answer::refusal(code, message));
}

void Sandbox::refuse(const QString &path)
{
    answerWith(path, sandbox::refused("系统繁忙，请稍后再试"));
}

void Sandbox::delay(const QString &path, std::chrono::milliseconds time)
{
    server_->controls[path].delay = time;
}

void Sandbox::cutOff(const QString &path)
{
    server_->controls[path].cutOff = true;
}

void Sandbox::allow(const QString &path)
{
    server_->controls.remove(path);
}

void Sandbox::expireSessions()
{
    memory_.of<Sessions>().end(Session::Expired);
}

void Sandbox::signInElsewhere()
{
    memory_.of<Sessions>().end(Session::TakenOver);
}

int Sandbox::count(const QString &path) const
{
    return server_->visits.value(path).count;
}

Call Sandbox::last(const QString &path) const
{
    return server_->visits.value(path).last;
}
