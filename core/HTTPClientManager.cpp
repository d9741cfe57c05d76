#include "core/HTTPClientManager.h"

#include "core/SecurityAuth.h"
#include "platform/NotificationCenter.h"
#include "platform/Timer.h"

#include <QtNetwork/QHostAddress>
#include <QtNetwork/QNetworkInformation>
#include <QtNetwork/QNetworkReply>

// More than any answer needs, and less than would hurt a phone.
static constexpr qint64 longestAnswer = 8 << 20;

HTTPClientManager &HTTPClientManager::shared()
{
    static HTTPClientManager *gateway = nullptr;
    if (!gateway) {
        gateway = new HTTPClientManager;
        qAddPostRoutine([] { delete std::exchange(gateway, nullptr); }); // the network ends with the application
    }
    return *gateway;
}

HTTPClientManager::HTTPClientManager()
{
    // The first look at the network takes longer than the first frame of the app, which must not wait for it.
    QTimer::singleShot(500, &context_, [this] { followNetwork(); });
}

void HTTPClientManager::followNetwork()
{
    if (!QNetworkInformation::loadBackendByFeatures(QNetworkInformation::Feature::Reachability))
        return;
    const auto follow = [this](QNetworkInformation::Reachability reachability) {
        // A platform on this very machine needs no network.
        const bool isHere = QHostAddress(QUrl(SecurityAuth::shared().nationalUrl()).host()).isLoopback();
        setNetOnLine(isHere || reachability != QNetworkInformation::Reachability::Disconnected);
    };
    QNetworkInformation *information = QNetworkInformation::instance();
    QObject::connect(information, &QNetworkInformation::reachabilityChanged, &context_, follow);
    follow(information->reachability());
}

void HTTPClientManager::setNetOnLine(bool reachable)
{
    if (online_ == reachable)
        return;
    online_ = reachable;
    NotificationCenter::shared().post(online_ ? "networkIsBack" : "toSetWIFI");
}

// Goes out once. Qt repeats a request by itself when the server hangs up without an answer, and what was asked for, a
// payment perhaps, may be done already.
class SentOnce : public QIODevice
{
public:
    SentOnce(const QByteArray &packet, std::shared_ptr<bool> isSent) : packet_(packet), isSent_(std::move(isSent))
    {
        open(ReadOnly | Unbuffered);
    }

    qint64 size() const override { return packet_.size(); }
    bool reset() override { return false; }

protected:
    qint64 readData(char *data, qint64 most) override
    {
        const QByteArray part = packet_.mid(sent_, most);
        std::ranges::copy(part, data);
        *isSent_ = true;
        sent_ += part.size();
        return part.size();
    }
    qint64 writeData(const char *, qint64) override { return -1; }

private:
    const QByteArray packet_;
    const std::shared_ptr<bool> isSent_;
    qint64 sent_ = 0;
};

void HTTPClientManager::post(const QUrl &url, const QByteArray &packet, Posted completed)
{
    const auto isSent = std::make_shared<bool>(false);
    send(
        url,
        [&](QNetworkAccessManager &network, QNetworkRequest request) {
            request.setHeader(QNetworkRequest::ContentTypeHeader, "application/octet-stream");
            // A packet is for the server that it was made for.
            request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::ManualRedirectPolicy);
            auto *const body = new SentOnce(packet, isSent);
            QNetworkReply *const reply = network.post(request, body);
            body->setParent(reply);
            return reply;
        },
        [=](const auto &answer) { completed(answer, *isSent); });
}

void HTTPClientManager::get(const QUrl &url, Completed completed)
{
    send(
        url, [](QNetworkAccessManager &network, const QNetworkRequest &request) { return network.get(request); },
        std::move(completed));
}

static std::optional<HttpAnswer> answerOf(QNetworkReply *reply)
{
    const int status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    if (reply->error() != QNetworkReply::NoError || status < 200 || status > 299)
        return {};
    return HttpAnswer{.body = reply->readAll(),
                      .sessionId = QString::fromUtf8(reply->rawHeader("mobileSessionId")),
                      .sessionExpired = reply->rawHeader("mobileSidExpiredTag").toLower() == "true"};
}

HTTPClientManager::Network::Network(QNetworkCookieJar &cookies)
{
    manager.setCookieJar(&cookies);
    cookies.setParent(nullptr); // it is everybody's
}

// Connections may have died without a word, while the phone slept, say, or changed networks. What goes out on them is
// lost, and nothing is sent twice. So those that haven't brought an answer lately are closed, or left alone with the
// requests that still wait there: a server gets no more than six at once, and the next one would wait for their end
// too.
HTTPClientManager::Network &HTTPClientManager::aliveNetwork()
{
    const double now = secondsSinceBoot();
    const auto isFree = [now](const Network &network) { return network.underWay == 0 || now < network.aliveUntil; };
    auto free = std::ranges::find_if(networks_, isFree);
    if (free == networks_.end())
        free = networks_.emplace(networks_.end(), cookies_);
    if (now >= free->aliveUntil) {
        free->manager.clearConnectionCache();
        free->aliveUntil = now + connectionsLast.count();
    }
    return *free;
}

void HTTPClientManager::send(const QUrl &url, const Start &start, Completed completed)
{
    // Hosts come from servers too; none may turn a request into reading a file.
    if (url.scheme() != u"http" && url.scheme() != u"https") {
        QTimer::singleShot(0, &context_, [completed] { completed({}); });
        return;
    }
    Network &network = aliveNetwork();
    ++network.underWay;
    QNetworkRequest request(url);
    request.setTransferTimeout(int(timeout.count()));
    QNetworkReply *reply = start(network.manager, request);
    // A byte now and then is progress to the network, but not to somebody who waits.
    QObject::connect(reply, &QNetworkReply::downloadProgress, reply,
                     [reply, end = QDeadlineTimer(QDeadlineTimer::Forever), this](qint64 received) mutable {
                         if (end.isForever())
                             end.setRemainingTime(2 * timeout);
                         if (received > longestAnswer || end.hasExpired())
                             reply->abort();
                     });
    QObject::connect(reply, &QNetworkReply::finished, &context_, [this, reply, completed, &network] {
        reply->deleteLater();
        --network.underWay;
        const auto answer = answerOf(reply);
        if (answer) {
            network.aliveUntil = secondsSinceBoot() + connectionsLast.count();
            setNetOnLine(true); // some systems tell only how the network was at the start
        }
        completed(answer);
    });
}
