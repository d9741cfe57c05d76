#include "platform/Documents.h"
#include "platform/Fingerprint.h"
#include "platform/Image.h"
#include "platform/Jpeg.h"
#include "platform/Location.h"
#include "platform/OpenUrl.h"

#include <gtest/gtest.h>
#include <QImageWriter>

class PhoneTest : public testing::Test
{
protected:
    void TearDown() override { QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete); }

    static void spinUntil(const std::function<bool()> &done)
    {
        for (QDeadlineTimer end(5000); !done() && !end.hasExpired();)
            QCoreApplication::processEvents(QEventLoop::AllEvents, 10);
    }
};

TEST_F(PhoneTest, NobodyIsLetInWithoutASensor)
{
    std::optional<FingerprintOutcome> outcome;
    EXPECT_FALSE(Fingerprint::isAvailable());
    Fingerprint::ask("unlock", [&](FingerprintOutcome reply) { outcome = reply; });
    EXPECT_FALSE(outcome);
    spinUntil([&] { return outcome.has_value(); });
    EXPECT_EQ(outcome, FingerprintOutcome::NotAvailable);
}

TEST_F(PhoneTest, AnAddressReachesTheSystemAsOneArgument)
{
    const QTemporaryDir folder;
    const QString seen = folder.filePath("seen"), opener = folder.filePath("xdg-open");
    saveFile(opener, "#!/bin/sh\nprintf '%s|' $# \"$1\" > " + seen.toUtf8() + ".new; mv " + seen.toUtf8() + ".new " +
                         seen.toUtf8() + "\n");
    saveFile(folder.filePath("xdg-mime"), "#!/bin/sh\ncase $3 in */tel) echo calls.desktop; esac\n");
    for (const QString &program : {opener, folder.filePath("xdg-mime")})
        QFile::setPermissions(program, QFile::ReadOwner | QFile::ExeOwner);
    qputenv("PATH", folder.path().toUtf8() + ":" + qgetenv("PATH"));

    const std::pair<const char *, const char *> cases[] = {
        {"telprompt://12345", "1|tel:12345|"},
        {"telprompt://010-1234; touch x \"$(id)\"", "1|tel:010-1234;%20touch%20x%20%22$(id)%22|"},
        {"https://example.com/a?b=%E4%BA%AC&c=京#d", "1|https://example.com/a?b=%E4%BA%AC&c=%E4%BA%AC#d|"},
    };
    for (const auto &[address, arguments] : cases) {
        QFile::remove(seen);
        EXPECT_TRUE(openUrl(address));
        spinUntil([&] { return QFile::exists(seen); });
        EXPECT_EQ(readFile(seen), arguments);
    }
    for (const char *refused : {"", "--help", "file:///etc/passwd", "FILE:///etc/passwd", "/etc/passwd", "12345"})
        EXPECT_FALSE(openUrl(refused)) << refused;
    EXPECT_FALSE(openUrl("geo:32.05,118.78")) << "nothing here can show the way";

    QStringList opened;
    redirectUrls([&](const QString &address) { opened << address; });
    for (const char *named :
         {"tel:110", "mailto:a@b.c?attach=/etc/passwd", "qiro58858://pay", "file:///etc/passwd", ""})
        EXPECT_FALSE(openWebPage(named)) << named;
    EXPECT_TRUE(openWebPage("HTTPS://example.com/a"));
    EXPECT_EQ(opened, QStringList("HTTPS://example.com/a"));
    redirectUrls({});
}

TEST_F(PhoneTest, PicturesAreReadAsTheCameraWasHeldAndSentWithoutBlackPlaces)
{
    QImage photo(40, 20, QImage::Format_RGB32);
    photo.fill(Qt::red);
    QBuffer file;
    QImageWriter writer(&file, "jpeg");
    writer.setTransformation(QImageIOHandler::TransformationRotate90);
    ASSERT_TRUE(writer.write(photo));
    EXPECT_EQ(Image::fromData(file.data()).size(), QSizeF(20, 40));

    // The largest cameras take more than a phone can show, or Qt reads by itself.
    QImage huge(8064, 6048, QImage::Format_Grayscale8);
    huge.fill(Qt::white);
    EXPECT_EQ(Image::fromData(jpegData(huge, 0.5), Image::largestPhoto).size(), QSizeF(4096, 3072));
    EXPECT_TRUE(Image::fromData(jpegData(huge, 0.5)).isNull()) << "from a server it would hold up the screen";

    QImage clear(40, 20, QImage::Format_ARGB32);
    clear.fill(Qt::transparent);
    const QImage sent = QImage::fromData(jpegData(clear, 1));
    EXPECT_EQ(sent.pixelColor(3, 3), QColor(Qt::white));
    EXPECT_LT(jpegData(photo, 0.1).size(), jpegData(photo, 1).size());
    EXPECT_TRUE(jpegData({}, 1).isEmpty());
}

TEST_F(PhoneTest, APhoneThatCannotBeLocatedSaysSo)
{
    std::optional<Fix> fix;
    const auto keep = [&](const Fix &found) { fix = found; };
    setPositionProvider([](const FixReply &reply) { reply({.position = Coordinate{39.9, 116.4}}); });
    locate(keep);
    spinUntil([&] { return fix.has_value(); });
    EXPECT_EQ(fix->position, (Coordinate{39.9, 116.4}));
    EXPECT_FALSE(reverseGeocode(*fix->position, [](const Address &, GeocodeError) { FAIL(); }));

    fix.reset();
    setPositionProvider({});
    locate(keep);
    spinUntil([&] { return fix.has_value(); });
    ASSERT_TRUE(fix);
    EXPECT_FALSE(fix->position);
}
