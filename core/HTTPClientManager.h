#pragma once

#include <QtNetwork/QNetworkAccessManager>
#include <QtNetwork/QNetworkCookieJar>

struct HttpAnswer
{
    QByteArray body;
    QString sessionId;           // empty when the server set none
    bool sessionExpired = false; // the server says that the sign-in no longer holds
};

// The one way out to the network. Certificates are checked; nothing but HTTP(S) is spoken.
class HTTPClientManager
{
public:
    // Nothing when no answer came: no connection, no progress for 30 seconds, more than a minute
    // from its first byte to its last, more than 8 MB, an HTTP error.
    using Completed = std::function<void(const std::optional<HttpAnswer> &)>;
    // Also says whether anything of the packet went out. If not, the server can't have done what it asks for.
    using Posted = std::function<void(const std::optional<HttpAnswer> &, bool isSent)>;

    static HTTPClientManager &shared();

    // Never sent twice: without an answer nobody knows what the server has done.
    void post(const QUrl &url, const QByteArray &packet, Posted completed);
    void get(const QUrl &url, Completed completed);

    // False only while the system says that no network can be reached. Going offline posts "toSetWIFI",
    // coming back "networkIsBack".
    bool isNetOnLine() const { return online_; }
    void setNetOnLine(bool reachable);

    std::chrono::milliseconds timeout = std::chrono::seconds(30);
    std::chrono::duration<double> connectionsLast = std::chrono::seconds(10); // without an answer

private:
    // Connections, and what is under way on them.
    struct Network
    {
        explicit Network(QNetworkCookieJar &cookies);

        QNetworkAccessManager manager;
        int underWay = 0;
        double aliveUntil = 0; // in seconds since the boot
    };

    HTTPClientManager();
    void followNetwork();
    Network &aliveNetwork();
    using Start = std::function<QNetworkReply *(QNetworkAccessManager &, const QNetworkRequest &)>;
    void send(const QUrl &url, const Start &start, Completed completed);

    QNetworkCookieJar cookies_;
    std::list<Network> networks_;
    QObject context_; // ends before them
    bool online_ = true;
};
