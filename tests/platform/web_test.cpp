// Pictures and pages from the web, the app's coming and going, and addresses that open it.
#include "platform/AppLifecycle.h"
#include "platform/ImageView.h"
#include "platform/NotificationCenter.h"
#include "platform/OneApp.h"
#include "platform/PushChannel.h"
#include "platform/RemoteImage.h"
#include "platform/WebView.h"
#include "platform/Window.h"
#include "tests/support/Person.h"

#include <gtest/gtest.h>

#include <QBuffer>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTemporaryDir>

namespace {

struct OwnHome : testing::Test
{
    QTemporaryDir home;
    Person person;
    std::shared_ptr<Window> window = make<Window>();

    OwnHome()
    {
        qputenv("QIRO_HOME", home.path().toUtf8());
        window->makeKeyAndVisible();
    }
    ~OwnHome() override { window->hide(); }
};

/// A host with one picture, a square of the colour that its path names; other paths are unknown.
class PictureHost : public QTcpServer
{
public:
    int requests = 0;

    PictureHost()
    {
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [this] {
            QTcpSocket *socket = nextPendingConnection();
            connect(socket, &QTcpSocket::readyRead, this, [this, socket] { answer(*socket); });
        });
    }
    QString address(const QString &color) const
    {
        return QString("http://127.0.0.1:%1/%2").arg(serverPort()).arg(color);
    }

private:
    void answer(QTcpSocket &socket)
    {
        ++requests;
        const QColor color(QString::fromLatin1(socket.readAll().split(' ').at(1).mid(1)));
        QByteArray png;
        if (color.isValid()) {
            QImage picture(400, 200, QImage::Format_RGB32);
            picture.fill(color);
            QBuffer buffer(&png);
            picture.save(&buffer, "PNG");
        }
        socket.write(color.isValid() ? "HTTP/1.1 200 OK\r\n" : "HTTP/1.1 404 Not Found\r\n");
        socket.write("Connection: close\r\nCache-Control: max-age=60\r\nContent-Length: " +
                     QByteArray::number(png.size()) + "\r\n\r\n" + png);
        socket.disconnectFromHost();
    }
};

QColor colorOf(const Image &image)
{
    return image.isNull() ? QColor() : image.pixels().pixelColor(0, 0);
}

TEST_F(OwnHome, APictureViewShowsTheLastAddressItWasGiven)
{
    PictureHost host;
    QImage grey(8, 8, QImage::Format_RGB32);
    grey.fill(Qt::gray);
    const auto view = window->add<ImageView>(QRectF(0, 0, 50, 50));
    view->setUrl(host.address("red"), grey);
    view->setUrl(host.address("blue"), grey);
    EXPECT_EQ(colorOf(view->image()), QColor(Qt::gray));
    EXPECT_TRUE(person.waitUntil([&] { return colorOf(view->image()) == Qt::blue; }));
    EXPECT_EQ(view->image().size(), QSizeF(100, 50)) << "as much of it as can show";
    EXPECT_TRUE(person.waitUntil([&] { return host.requests == 2; }));
    person.wait(0.05);
    EXPECT_EQ(colorOf(view->image()), QColor(Qt::blue));

    // Known pictures need no placeholder; what isn't there, or is no web address, keeps it.
    view->setUrl(host.address("blue"), grey);
    EXPECT_EQ(colorOf(view->image()), QColor(Qt::blue));
    for (const QString &wrong : {host.address("nothing"), QString("file:///etc/passwd"), QString()}) {
        bool answered = false;
        fetchImage(wrong, 50, [&](const Image &image) { answered = image.isNull(); });
        EXPECT_TRUE(person.waitUntil([&] { return answered; })) << qPrintable(wrong);
    }
    EXPECT_EQ(host.requests, 3);

    window->add<ImageView>(QRectF(0, 0, 50, 50))->setUrl(host.address("green"));
    window->removeAllSubviews(); // the answer finds nobody
    EXPECT_TRUE(person.waitUntil([&] { return host.requests == 4; }));
    person.wait(0.05);

    // What was on its way for somebody who has left isn't kept for the next one.
    int arrived = 0;
    const auto fetch = [&] { fetchImage(host.address("yellow"), 50, [&](const Image &) { ++arrived; }); };
    fetch();
    forgetPictures();
    EXPECT_TRUE(person.waitUntil([&] { return arrived == 1; }));
    fetch();
    EXPECT_TRUE(person.waitUntil([&] { return arrived == 2; }));
    EXPECT_EQ(host.requests, 6);
}

TEST_F(OwnHome, APageTellsHowItLoadsAndMayBeRefusedALink)
{
    WebView::standIn([](const QUrl &url) {
        return url.host() == "pay.example" ? std::optional<QString>("<h1>支付</h1>") : std::nullopt;
    });
    QStringList story;
    const auto page = window->add<WebView>(window->bounds());
    page->onStart([&] { story << "start"; });
    page->onFinish([&] { story << "finish"; });
    page->onFail([&](const QString &) { story << "fail"; });
    page->onNavigate([&](const QUrl &url) { return url.scheme() != "objc"; });

    page->load(QUrl("https://pay.example/order"));
    EXPECT_TRUE(person.waitFor("支付"));
    page->follow(QUrl("objc://back"));
    page->load(QUrl("https://nowhere.example"));
    EXPECT_TRUE(person.waitUntil([&] { return story.contains("fail"); }));
    EXPECT_EQ(story, QStringList({"start", "finish", "start", "fail"}));

    page->loadHtml("<p>场地详情</p>");
    page->removeFromSuperview(); // the rest finds nobody
    WebView::standIn({});
}

TEST_F(OwnHome, APageWithoutABrowserFails)
{
    QString reason;
    const auto page = window->add<WebView>(window->bounds());
    page->onFail([&](const QString &why) { reason = why; });
    page->load(QUrl("https://pay.example"));
    EXPECT_TRUE(person.waitUntil([&] { return !reason.isEmpty(); }));
}

TEST_F(OwnHome, ComingBackTellsTheTimeAway)
{
    const auto listener = std::make_shared<int>();
    QStringList heard;
    NotificationCenter::shared().observe(listener, AppLifecycle::didEnterBackground,
                                         [&](const std::any &) { heard << "away"; });
    NotificationCenter::shared().observe(listener, AppLifecycle::willEnterForeground, [&](const std::any &seconds) {
        heard << QString::number(qRound(std::any_cast<double>(seconds)));
    });
    AppLifecycle::enterForeground();
    AppLifecycle::enterBackground();
    AppLifecycle::enterBackground();
    AppLifecycle::enterForeground(601);
    AppLifecycle::enterBackground();
    AppLifecycle::enterForeground();
    EXPECT_EQ(heard, QStringList({"away", "601", "away", "0"}));
}

TEST_F(OwnHome, ASecondStartHandsItsAddressOrMessageToTheRunningApp)
{
    EXPECT_FALSE(handToRunningApp("qiro58858://safepay/?a=1"));
    QStringList opened;
    receiveAddresses([&](const QString &address) { opened << address; });
    EXPECT_TRUE(handToRunningApp("qiro58858://safepay/?a=1"));
    EXPECT_TRUE(handToRunningApp({}));
    QString message;
    PushChannel::shared().onMessage([&](const QJsonObject &payload) { message = payload["title"].toString(); });
    EXPECT_TRUE(handToRunningApp(R"({"title": "年检提醒"})"));
    EXPECT_TRUE(handToRunningApp(QString(100'000, 'a')));
    EXPECT_TRUE(person.waitUntil([&] { return !opened.isEmpty(); }));
    person.wait(0.02);
    EXPECT_EQ(opened, QStringList("qiro58858://safepay/?a=1"));
    EXPECT_EQ(message, "年检提醒");
    PushChannel::shared().onMessage({});
}

} // namespace
