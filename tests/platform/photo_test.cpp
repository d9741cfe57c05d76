#include "platform/CameraView.h"
#include "platform/NavigationController.h"
#include "platform/PhotoPicker.h"
#include "platform/Window.h"
#include "tests/support/Person.h"

#include <gtest/gtest.h>

#include <QPainter>
#include <QTemporaryDir>

namespace {

struct Photos : testing::Test
{
    QTemporaryDir folder;
    Person person;
    std::shared_ptr<Window> window = make<Window>();
    QImage photo;

    Photos()
    {
        qputenv("QIRO_PHOTOS", folder.path().toUtf8());
        qputenv("QIRO_CAMERA", "");
        auto root = make<ViewController>();
        root->view()->setBackgroundColor(Qt::white);
        window->setRootViewController(root);
        window->makeKeyAndVisible();
    }
    ~Photos() override { window->hide(); }

    /// Red at the left, blue at the right.
    QString savePhoto(const QString &name) const
    {
        QImage image(400, 200, QImage::Format_RGB32);
        image.fill(Qt::red);
        QPainter(&image).fillRect(200, 0, 200, 200, Qt::blue);
        image.save(folder.filePath(name));
        return folder.filePath(name);
    }
    std::shared_ptr<ViewController> pick(PhotoSource source, bool square)
    {
        return pickPhoto(source, square, [this](const QImage &image) { photo = image; });
    }
};

TEST_F(Photos, ArePickedFromTheLibrary)
{
    pick(PhotoSource::Library, false);
    EXPECT_TRUE(person.sees("没有照片"));
    person.look("photos-none");
    person.tap("取消");
    EXPECT_TRUE(person.waitUntilGone("没有照片"));

    for (int i = 0; i < 30; ++i)
        savePhoto(QString("%1.png").arg(i));
    pick(PhotoSource::Library, false);
    person.wait(0.3);
    person.look("photos");
    person.tap(QPointF(40, 110));
    EXPECT_TRUE(person.waitUntilGone("照片"));
    EXPECT_EQ(photo.size(), QSize(400, 200));
}

TEST_F(Photos, AreCutToASquareThatAPersonMoves)
{
    savePhoto("wide.png");
    pick(PhotoSource::Library, true);
    person.look();
    person.tap(QPointF(40, 110));
    ASSERT_TRUE(person.waitFor("选取"));
    person.look("crop");
    person.drag(QPointF(100, 350), QPointF(350, 350)); // as far to the right as it goes
    person.tap("选取");
    EXPECT_EQ(photo.size(), QSize(200, 200));
    EXPECT_EQ(photo.pixelColor(195, 100), QColor(Qt::red));
    EXPECT_TRUE(person.waitUntilGone("选取"));

    pick(PhotoSource::Library, true);
    person.settle();
    person.tap(QPointF(40, 110));
    ASSERT_TRUE(person.waitFor("选取"));
    for (int times = 0; times < 5; ++times)
        person.tap("−");
    person.look("crop_whole");
    person.tap("选取");
    EXPECT_EQ(photo.size(), QSize(400, 200)) << "a document is wanted whole";
}

TEST_F(Photos, AreTakenWhereThereIsACamera)
{
    EXPECT_FALSE(hasCamera());
    qputenv("QIRO_CAMERA", savePhoto("seen.png").toUtf8());
    EXPECT_TRUE(hasCamera());
    const auto camera = pick(PhotoSource::Camera, false);
    person.look("camera");
    const QSize phone = Person::usualPhone();
    person.tap(QPointF(phone.width() / 2.0, phone.height() - 45.0));
    EXPECT_EQ(photo.size(), QSize(400, 200));
    EXPECT_TRUE(person.waitUntilGone("拍照"));
    camera->dismiss(); // closed already

    pick(PhotoSource::Camera, false)->dismiss();
    EXPECT_TRUE(person.waitUntilGone("拍照"));
}

} // namespace
