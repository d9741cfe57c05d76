#include "platform/RemoteImage.h"

#include "platform/Documents.h"
#include "platform/Screen.h"

#include <QCache>
#include <QDir>
#include <QNetworkAccessManager>
#include <QNetworkDiskCache>
#include <QNetworkReply>
#include <QThreadPool>

namespace {

constexpr qint64 mostBytes = 20 << 20, diskBytes = 100 << 20;
constexpr int memoryKilobytes = 48 << 10;

/// A web address, and how large its picture is wanted, in pixels.
using Wanted = std::pair<QUrl, int>;

class Downloader
{
public:
    Downloader()
    {
        auto *disk = new QNetworkDiskCache(&network_);
        disk->setCacheDirectory(cachesPath() + "/publicPictures");
        disk->setMaximumCacheSize(diskBytes);
        network_.setCache(disk);
        unpacking_.setMaxThreadCount(2);                      // a picture may need a hundred times its size
        QDir(cachesPath() + "/pictures").removeRecursively(); // earlier versions kept everybody's there
    }

    void forget()
    {
        memory_.clear();
        ++user_;
    }

    void fetch(const Wanted &picture, const std::function<void(const Image &)> &done, KeepPicture where)
    {
        if (const Image *known = memory_.object(picture))
            return done(*known);
        auto &waiting = waiting_[picture];
        waiting.push_back(done);
        if (waiting.size() > 1)
            return;

        QNetworkRequest request(picture.first);
        request.setTransferTimeout(30'000);
        request.setAttribute(QNetworkRequest::CacheLoadControlAttribute, QNetworkRequest::PreferCache);
        request.setAttribute(QNetworkRequest::CacheSaveControlAttribute, where == KeepPicture::OnDisk);
        QNetworkReply *reply = network_.get(request);
        QObject::connect(reply, &QNetworkReply::downloadProgress, reply, [reply](qint64 received, qint64) {
            if (received > mostBytes)
                reply->abort();
        });
        QObject::connect(reply, &QNetworkReply::finished, reply, [this, picture, reply, user = user_] {
            reply->deleteLater();
            if (reply->error() != QNetworkReply::NoError)
                return answer(picture, {}, user);
            // A large photo takes longer to unpack than a frame lasts.
            unpacking_.start([this, picture, user, bytes = reply->readAll()] {
                const Image image = Image::fromData(bytes, Image::largePhoto, picture.second);
                QMetaObject::invokeMethod(&network_, [=, this] { answer(picture, image, user); });
            });
        });
    }

private:
    void answer(const Wanted &picture, const Image &image, int user)
    {
        if (!image.isNull() && user == user_)
            memory_.insert(picture, new Image(image), int(image.pixels().sizeInBytes() >> 10));
        for (const auto &done : waiting_.take(picture))
            done(image);
    }

    QNetworkAccessManager network_;
    QCache<Wanted, Image> memory_{memoryKilobytes};
    QHash<Wanted, std::vector<std::function<void(const Image &)>>> waiting_;
    QThreadPool unpacking_;
    int user_ = 0; // counts those who were forgotten: what is still on its way for one of them isn't kept
};

Downloader &downloader()
{
    static Downloader *shared = nullptr;
    if (!shared) {
        shared = new Downloader;
        qAddPostRoutine([] { delete std::exchange(shared, nullptr); });
    }
    return *shared;
}

} // namespace

void fetchImage(const QString &address, qreal side, std::function<void(const Image &)> done, KeepPicture where)
{
    const QUrl url(address.trimmed());
    // The address comes from outside: it may name a page of the web, never a file of this machine.
    if (url.host().isEmpty() || (url.scheme() != "https" && url.scheme() != "http"))
        return done({});
    downloader().fetch({url, qCeil(side * Screen::main().pixelsPerPoint())}, done, where);
}

void forgetPictures()
{
    downloader().forget();
}
