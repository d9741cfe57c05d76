#include "core/HTTPClientManager.h"
#include "platform/Keychain.h"
#include "platform/NotificationCenter.h"
#include "sandbox/Sessions.h"
#include "tests/support/PlatformTest.h"

#include <QtNetwork/QTcpServer>
#include <QtNetwork/QTcpSocket>

using namespace std::chrono_literals;
using sandbox::Captchas;

namespace {

struct BasicInfo : Service<"/userinfo/basic", BaseUserLoginResultDataUserInfo>
{
};
struct Upload : Service<"/test/upload">
{
};
int loaded = 0;
constexpr ShownAt bookings{"“我的预约”", [] { ++loaded; }};
struct Booking : Submission<"/test/upload", "考试预约", bookings, QString>
{
};
struct Receipt : Service<"/test/receipt", Picture>
{
};
struct Logout : Service<"/ssoProxy/logout", Nothing, Host::National>
{
};

struct Model
{
    QString name;
};
BOOST_DESCRIBE_STRUCT(Model, (), (name))

struct Requests : PlatformTest
{
    std::shared_ptr<int> listener = std::make_shared<int>();
    QStringList notices;

    Requests()
    {
        for (const QString notice : {"toReLogin", "OthersToReLogin"})
            NotificationCenter::shared().observe(listener, notice, [this, notice](const auto &) { notices += notice; });
    }

    static QString storedSession(const QString &who)
    {
        return QString::fromUtf8(Keychain::shared().read(who + "localsessionid").value_or("none"));
    }
};

} // namespace

TEST_F(Requests, SignInOpensTheProvinceUnderTheTokensKeys)
{
    signIn();
    const SecurityAuth &session = SecurityAuth::shared();
    EXPECT_EQ(session.hostUrl(), platform->provinceUrl());
    EXPECT_EQ(session.newPacket(false).keys, RequestPacket::Token);

    const auto info = ask<BasicInfo>(Ticket{.page = "0"});
    EXPECT_TRUE(info.ok());
    EXPECT_EQ(info.data.xm, "李小雨");
    EXPECT_TRUE(info.message.isNull());
    const auto received = platform->last("/userinfo/basic");
    EXPECT_EQ(received.user, user);
    EXPECT_EQ("http://" + received.host + "/app/", platform->provinceUrl());
    EXPECT_EQ(received.ticket["page"], "0");
    EXPECT_FALSE(received.ticket.contains("data"));
}

TEST_F(Requests, SendsModelTicketAndPictures)
{
    platform->answerWith("/test/upload", {});
    const Ticket ticket{.gnid = "9010",
                        .encType = "1",
                        .host = platform->nationalUrl(),
                        .files = {{.bytes = "one", .name = "photo.of.me.jpg"}, {.bytes = "", .type = 3}}};
    EXPECT_TRUE(ask<Upload>(Model{.name = "张三"}, ticket).ok());
    const auto received = platform->last("/test/upload");
    EXPECT_EQ(received.text("name"), "张三");
    EXPECT_EQ(received.ticket["gnid"], "9010");
    ASSERT_EQ(received.files.size(), 2);
    EXPECT_EQ(received.files[0].name, "photo.of.me");
    EXPECT_EQ(received.files[0].bytes, "one");
    EXPECT_EQ(received.files[1].type, 3);
    EXPECT_NEAR(received.files[1].name.toDouble(), double(QDateTime::currentSecsSinceEpoch()), 60);
}

TEST_F(Requests, AnswersBecomeIndexAndMessage)
{
    signIn();
    struct Case
    {
        sandbox::Answer answer;
        int index;
        QString message;
    };
    const auto refusal = sandbox::Answer::refusal;
    const auto raw = [](const QByteArray &bytes) {
        sandbox::Answer answer;
        answer.raw = bytes;
        return answer;
    };
    const Case cases[] = {
        {refusal("C100008", "没有数据"), 8, "没有数据"},
        {refusal("B100185", "null"), 60, {}},
        {refusal("B100185", "  "), 60, {}},
        {refusal("X42", "停机维护"), -1, "停机维护"},
        {refusal("", ""), -1, {}},
        {refusal("X42", QString(1'000'000, 'x')), -1, QString(1000, 'x')},
        {raw("[1]"), 3, "数据未知错误"},
        {raw("{\"code\":\"C1000"), 3, "数据未知错误"},
        {raw(R"({"code":"C100000","data":"bm90aGluZw==","enciphered":true})"), 3, "数据未知错误"},
        {raw(R"({"code":100,"message":7,"data":[]})"), -1, "7"},
        {raw(QByteArray(100000, '[')), 3, "数据未知错误"},
        {raw(R"({"code":"C100000","data":["not","a","record"]})"), 3, "数据未知错误"},
        {raw(R"({"code":"C100000","data":[)" + QByteArray("{},").repeated(1'000'000) + "{}]}"), 3, "数据未知错误"},
        {raw(R"({"code":"C100000","data":""})"), 0, {}},
    };
    for (const Case &expected : cases) {
        platform->answerWith("/userinfo/basic", expected.answer);
        const auto reply = ask<BasicInfo>(Ticket{});
        EXPECT_EQ(reply.codeIndex, expected.index);
        EXPECT_EQ(reply.message, expected.message);
        EXPECT_EQ(reply.message.isNull(), expected.message.isNull());
    }
    platform->allow("/userinfo/basic");
    EXPECT_FALSE(ask<Upload>(Ticket{}).ok()) << "nobody serves this path";
}

TEST_F(Requests, APageKnowsHowLongTheListIs)
{
    struct Models : Service<"/test/models", ListPage<Model>>
    {
    };
    signIn();
    sandbox::Answer page = QList<Model>{{"a"}, {"b"}};
    page.members["totalCount"] = "40";
    platform->answerWith("/test/models", page);
    QString host = platform->provinceUrl();
    host.chop(1); // as some servers name the next one
    const auto reply = ask<Models>(Ticket{.host = host});
    EXPECT_TRUE(reply.ok());
    EXPECT_EQ(reply.data.data.size(), 2);
    EXPECT_EQ(reply.data.totalCount, 40);
}

TEST_F(Requests, AnAnswerThatDripsInEnds)
{
    HTTPClientManager::shared().timeout = 200ms;
    QTcpServer server;
    ASSERT_TRUE(server.listen(QHostAddress::LocalHost));
    QTimer drip;
    QObject::connect(&server, &QTcpServer::newConnection, &drip, [&] {
        QTcpSocket *socket = server.nextPendingConnection();
        socket->write("HTTP/1.1 200 OK\r\nContent-Length: 100000\r\n\r\n");
        QObject::connect(&drip, &QTimer::timeout, socket, [socket] { socket->write(" "); });
        drip.start(20ms);
    });
    const Ticket ticket{.host = QString("http://127.0.0.1:%1/").arg(server.serverPort())};
    EXPECT_EQ(ask<Upload>(ticket).codeIndex, ResultCodeList::TransportFailure);
}

TEST_F(Requests, AreNotRepeatedWhenTheServerHangsUp)
{
    QTcpServer server;
    ASSERT_TRUE(server.listen(QHostAddress::LocalHost));
    int received = 0;
    QObject::connect(&server, &QTcpServer::newConnection, &server, [&] {
        QTcpSocket *socket = server.nextPendingConnection();
        QObject::connect(socket, &QTcpSocket::readyRead, &server, [&received, socket] {
            ++received;
            socket->abort();
        });
    });
    const Ticket ticket{.host = QString("http://127.0.0.1:%1/").arg(server.serverPort())};
    EXPECT_EQ(ask<Upload>(ticket).codeIndex, ResultCodeList::TransportFailure);
    EXPECT_EQ(received, 1);
}

static constexpr char success[] = "HTTP/1.1 200 OK\r\nContent-Length: 18\r\n\r\n{\"code\":\"C100000\"}";

TEST_F(Requests, DoNotGoOutOnAConnectionThatMayHaveDied)
{
    HTTPClientManager::shared().timeout = 1s;
    HTTPClientManager::shared().connectionsLast = 0ms;
    QTcpServer server;
    ASSERT_TRUE(server.listen(QHostAddress::LocalHost));
    QObject::connect(&server, &QTcpServer::newConnection, &server, [&] {
        QTcpSocket *socket = server.nextPendingConnection();
        const auto answerOnce = [socket] { socket->write(success); };
        QObject::connect(socket, &QTcpSocket::readyRead, socket, answerOnce, Qt::SingleShotConnection);
    });
    const Ticket ticket{.host = QString("http://127.0.0.1:%1/").arg(server.serverPort())};
    EXPECT_TRUE(ask<Upload>(ticket).ok());
    EXPECT_TRUE(ask<Upload>(ticket).ok());
}

TEST_F(Requests, AreNotHeldUpByThoseOfADeadNetwork)
{
    HTTPClientManager::shared().connectionsLast = 100ms;
    QTcpServer server;
    ASSERT_TRUE(server.listen(QHostAddress::LocalHost));
    bool isDead = true;
    QObject::connect(&server, &QTcpServer::newConnection, &server, [&] {
        QTcpSocket *socket = server.nextPendingConnection();
        if (!isDead)
            QObject::connect(socket, &QTcpSocket::readyRead, socket, [socket] { socket->write(success); });
    });
    const Ticket ticket{.host = QString("http://127.0.0.1:%1/").arg(server.serverPort())};
    for (int i = 0; i < 10; ++i)
        request<Upload>(ticket, Answer<Nothing>());
    waitUntil([] { return false; }, 0.2);
    isDead = false;
    EXPECT_TRUE(ask<Upload>(ticket).ok());
}

TEST_F(Requests, WithoutAnAnswerTheNetworkFailed)
{
    signIn();
    HTTPClientManager::shared().timeout = 200ms;
    const auto expectFailure = [](const Reply<Nothing> &reply) {
        EXPECT_EQ(reply.codeIndex, 88);
        EXPECT_EQ(reply.message, "网络请求失败");
    };
    platform->answerWith("/test/upload", {});
    platform->cutOff("/test/upload");
    expectFailure(ask<Upload>(Ticket{}));
    platform->allow("/test/upload");
    platform->delay("/test/upload", 1s);
    expectFailure(ask<Upload>(Ticket{}));
    for (const QString host : {"http://127.0.0.1:1/", "file:///etc/", "nonsense"})
        expectFailure(ask<Upload>(Ticket{.host = host}));
}

TEST_F(Requests, ASubmissionIsDoneRefusedOrUnknown)
{
    signIn();
    const auto outcome = [](bool ok, bool isUnknown, int reloads, const QString &host = {}) {
        loaded = 0;
        const auto reply = ask<Booking>(Ticket{.host = host});
        EXPECT_EQ(reply.ok(), ok);
        EXPECT_EQ(reply.isUnknown, isUnknown);
        EXPECT_EQ(reply.message.contains("可能已经办理成功"), isUnknown) << reply.message.toStdString();
        EXPECT_EQ(loaded, reloads);
    };
    platform->answerWith("/test/upload", QJsonValue("0815"));
    outcome(true, false, 1);
    platform->refuse("/test/upload");
    outcome(false, false, 0);
    platform->answerWith("/test/upload", {}); // without the number of the booking
    outcome(false, true, 1);
    platform->cutOff("/test/upload");
    outcome(false, true, 1);
    outcome(false, false, 0, "http://127.0.0.1:1/"); // it never left this phone
}

TEST_F(Requests, PicturesLoseTheirPrefixOrAreNone)
{
    signIn();
    const auto captcha = replyOf<Picture>(
        [&](const auto &answer) { fetch<Picture>(platform->nationalUrl() + "captcha", BaseParam{}, answer); });
    EXPECT_TRUE(captcha.ok());
    EXPECT_EQ(captcha.data.image.size(), QSize(100, 40));

    platform->answerWith("/test/receipt", sandbox::Answer::picture(captcha.data.bytes));
    const auto picture = ask<Receipt>(Ticket{});
    EXPECT_TRUE(picture.ok());
    EXPECT_EQ(picture.message, "请求成功");
    EXPECT_EQ(picture.data.bytes, captcha.data.bytes);

    for (const auto &none : {sandbox::Answer::picture(""), sandbox::Answer::picture("<svg/>"),
                             sandbox::Answer::refusal("B100184", "没有凭证")}) {
        platform->answerWith("/test/receipt", none);
        const auto reply = ask<Receipt>(Ticket{});
        EXPECT_EQ(reply.codeIndex, 3);
        EXPECT_EQ(reply.message, "数据未知错误");
        EXPECT_TRUE(reply.data.image.isNull());
    }
}

TEST_F(Requests, AsksForAPictureCodeAfterThreeFailures)
{
    for (int failure = 0; failure < 3; ++failure)
        EXPECT_EQ(signIn(user, "wrong").message, "用户名或密码错误");
    EXPECT_EQ(signIn(user, password).message, "验证码错误");

    replyOf<Picture>(
        [&](const auto &answer) { fetch<Picture>(platform->nationalUrl() + "captcha", BaseParam{}, answer); });
    const QString code = platform->state<Captchas>().shown.first();
    EXPECT_TRUE(signIn(user, password, code).ok());
}

TEST_F(Requests, ALostSignInIsAnnouncedOnce)
{
    signIn();
    const auto both = [] {
        std::vector<Reply<BaseUserLoginResultDataUserInfo>> replies;
        for (int i = 0; i < 2; ++i)
            request<BasicInfo>(Ticket{}, [&](const auto &reply) { replies.push_back(reply); });
        EXPECT_TRUE(waitUntil([&] { return replies.size() == 2; }));
        for (const auto &reply : replies) {
            EXPECT_EQ(reply.codeIndex, -1);
            EXPECT_EQ(reply.code, "999999");
            EXPECT_TRUE(reply.message.isNull());
        }
    };
    platform->expireSessions();
    both();
    EXPECT_EQ(notices, QStringList("toReLogin"));
    EXPECT_EQ(SecurityAuth::shared().sessionId(), "");
    EXPECT_EQ(storedSession(user), "");

    notices.clear();
    signIn();
    platform->signInElsewhere();
    ask<BasicInfo>(Ticket{});
    EXPECT_EQ(notices, QStringList("OthersToReLogin"));

    notices.clear();
    platform->refuse("/ssoProxy/logout", "E100000");
    ask<Logout>(Ticket{.encType = "1"});
    EXPECT_EQ(notices, QStringList());

    SecurityAuth::shared().becomeGuest();
    platform->refuse("/ssoProxy/logout", "E100000", "请重新填写");
    EXPECT_EQ(ask<Logout>(Ticket{.encType = "1"}).message, "请重新填写") << "nobody else tells who registers";
}

TEST_F(Requests, AMarkOfExpiryBesideANewSessionMeansTheOldOne)
{
    sandbox::Answer answer = BaseUserLoginResultData{.enctn = "token", .userHost = platform->provinceUrl()};
    answer.sessionId = "new";
    answer.endsSession = true;
    platform->answerWith("/ssoProxy/login", answer);
    signIn();
    EXPECT_EQ(SecurityAuth::shared().sessionId(), "new");

    answer = sandbox::Answer::refusal("B100001", "用户名或密码错误");
    answer.endsSession = true;
    platform->answerWith("/ssoProxy/login", answer);
    EXPECT_EQ(signIn(user, "wrong").message, "用户名或密码错误");
    EXPECT_EQ(notices, QStringList());
}

TEST_F(Requests, AKeptAnswerServesWhoeverAsksForIt)
{
    struct KeptInfo : BufferService<"/userinfo/basic", BaseUserLoginResultDataUserInfo>
    {
    };
    signIn();
    const Ticket fromCache{.loadCache = "1"};
    bool answered = false;
    request<KeptInfo>(fromCache, [&](const auto &) { answered = true; });
    EXPECT_TRUE(ask<KeptInfo>(Ticket{}).ok());
    EXPECT_FALSE(answered) << "nothing had been kept yet";

    platform->refuse("/userinfo/basic", "B100184");
    EXPECT_FALSE(ask<KeptInfo>(Ticket{}).ok());
    const auto kept = ask<KeptInfo>(fromCache);
    EXPECT_TRUE(kept.ok());
    EXPECT_EQ(kept.data.sfzmhm, user);
    EXPECT_EQ(platform->count("/userinfo/basic"), 2);
}

TEST_F(Requests, NothingOfOneUserReachesTheNext)
{
    signIn();
    SecurityAuth &session = SecurityAuth::shared();
    const QString firstSession = session.sessionId();
    session.driverFlag = true;
    session.currentCarArray = {std::make_shared<vehsData>()};
    session.setHost(Host::HotMessage, "http://elsewhere");
    EXPECT_EQ(session.host(Host::HotMessage), "http://elsewhere/");

    // His last answer is still on its way while another signs in.
    platform->delay("/userinfo/basic", 300ms);
    std::optional<Reply<BaseUserLoginResultDataUserInfo>> late;
    request<BasicInfo>(Ticket{}, [&](const auto &reply) { late = reply; });
    ASSERT_TRUE(signIn(otherUser, password).ok());
    const QString secondSession = session.sessionId();
    EXPECT_FALSE(session.driverFlag);
    EXPECT_TRUE(session.currentCarArray.isEmpty());
    EXPECT_EQ(session.host(Host::HotMessage), session.hostUrl());

    EXPECT_TRUE(waitUntil([&] { return late.has_value(); }));
    EXPECT_FALSE(late->ok());
    EXPECT_TRUE(late->data.xm.isNull());
    EXPECT_EQ(session.sessionId(), secondSession);
    EXPECT_EQ(storedSession(user), firstSession);
    EXPECT_EQ(storedSession(otherUser), secondSession);

    session.clearSession();
    session.resetUserState();
    EXPECT_FALSE(session.loginFlag);
    EXPECT_EQ(storedSession(otherUser), "");
    EXPECT_EQ(session.newPacket(false).keys, RequestPacket::Device);
}
