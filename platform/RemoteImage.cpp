#include "platform/RemoteImage.h"

#include "platform/Documents.h"

#include <QCache>
#include <QNetworkAccessManager>
#include <QNetworkDiskCache>
#include <QNetworkReply>
#include <QThreadPool>

namespace {

constexpr qint64 mostBytes = 20 << 20, diskBytes = 100 << 20;
constexpr int memoryKilobytes = 48 << 10;

class Downloader
{
public:
    Downloader()
    {
        auto *disk = new QNetworkDiskCache(&network_);
        disk->setCacheDirectory(cachesPath() + "/publicPictures");
        disk->setMaximumCacheSize(diskBytes);
        network_.setCache(disk);
        QDir(cachesPath() + "/pictures").removeRecursively(); // earlier versions kept everybody's there
    }

    void forget() { memory_.clear(); }

    void fetch(const QUrl &url, const std::function<void(const Image &)> &done, KeepPicture where)
    {
        if (const Image *known = memory_.object(url))
            return done(*known);
        auto &waiting = waiting_[url];
        waiting.push_back(done);
        if (waiting.size() > 1)
            return;

        QNetworkRequest request(url);
        request.setTransferTimeout(30'000);
        request.setAttribute(QNetworkRequest::CacheLoadControlAttribute, QNetworkRequest::PreferCache);
        request.setAttribute(QNetworkRequest::CacheSaveControlAttribute, where == KeepPicture::OnDisk);
        QNetworkReply *reply = network_.get(request);
        QObject::connect(reply, &QNetworkReply::downloadProgress, reply, [reply](qint64 received, qint64) {
            if (received > mostBytes)
                reply->abort();
        });
        QObject::connect(reply, &QNetworkReply::finished, reply, [this, url, reply] {
            reply->deleteLater();
            if (reply->error() != QNetworkReply::NoError)
                return answer(url, {});
            // A large photo takes longer to unpack than a frame lasts.
            QThreadPool::globalInstance()->start([this, url, bytes = reply->readAll()] {
                const Image image = Image::fromData(bytes, Image::largePhoto);
                QMetaObject::invokeMethod(&network_, [this, url, image] { answer(url, image); });
            });
        });
    }

private:
    void answer(const QUrl &url, const Image &image)
    {
        if (!image.isNull())
            memory_.insert(url, new Image(image), int(image.pixels().sizeInBytes() >> 10));
        for (const auto &done : waiting_.take(url))
            done(image);
    }

    QNetworkAccessManager network_;
    QCache<QUrl, Image> memory_{memoryKilobytes};
    QHash<QUrl, std::vector<std::function<void(const Image &)>>> waiting_;
};

Downloader &downloader()
{
    static Downloader *shared = nullptr;
    if (!shared) {
        shared = new Downloader;
        qAddPostRoutine([] {
            QThreadPool::globalInstance()->waitForDone();
            delete std::exchange(shared, nullptr);
        });
    }
    return *shared;
}

} // namespace

void fetchImage(const QString &address, std::function<void(const Image &)> done, KeepPicture where)
{
    const QUrl url(address.trimmed());
    // The address comes from outside: it may name a page of the web, never a file of this machine.
    if (url.host().isEmpty() || (url.scheme() != "https" && url.scheme() != "http"))
        return done({});
    downloader().fetch(url, done, where);
}

void forgetPictures()
{
    downloader().forget();
}
