#include "platform/CameraView.h"

#include "platform/Documents.h"
#include "platform/Qml.h"

namespace {

constexpr char devices[] = R"(
import QtQuick
import QtMultimedia
Item {
    readonly property bool found: list.videoInputs.length > 0
    MediaDevices { id: list }
})";

// Qt shows a video by itself only where a graphics card draws the app, so the frames are taken one by one.
constexpr char camera[] = R"(
import QtQuick
import QtMultimedia
Item {
    signal seen(var picture)
    CaptureSession {
        camera: Camera { active: true }
        imageCapture: ImageCapture { id: lens; onImageCaptured: (id, picture) => seen(picture) }
    }
    Timer {
        interval: 40
        repeat: true
        running: true
        onTriggered: if (lens.readyForCapture) lens.capture()
    }
})";

/// Loads the part of Qt that knows cameras, at its first use.
std::unique_ptr<QmlItem> load(const char *source)
{
    // The one that reads cameras without further programs to install.
    if (!qEnvironmentVariableIsSet("QT_MEDIA_BACKEND"))
        qputenv("QT_MEDIA_BACKEND", "ffmpeg");
    auto item = std::make_unique<QmlItem>(source, nullptr);
    if (!item->item())
        qWarning("No camera here: %s", qPrintable(item->error()));
    return item;
}

constexpr char pictureSetting[] = "QIRO_CAMERA";

QFileInfo pictureFile()
{
    return QFileInfo(qEnvironmentVariable(pictureSetting));
}

} // namespace

bool hasCamera()
{
    if (qEnvironmentVariableIsSet(pictureSetting))
        return pictureFile().isFile();
    const auto found = load(devices);
    return found->item() && found->get<bool>("found");
}

CameraView::CameraView(const QRectF &frame) : ImageView(frame)
{
    setBackgroundColor(Qt::black);
    if (qEnvironmentVariableIsSet(pictureSetting)) {
        constexpr double seconds = 0.2;
        reading_ = Timer::every(seconds, [this] { readFile(); });
        readFile();
        return;
    }
    camera_ = load(camera);
    if (camera_->item())
        camera_->on("seen(QVariant)", [this](const QVariantList &picture) {
            setImage(picture.front().value<QVariant>().value<QImage>());
        });
}

CameraView::~CameraView() = default;

/// Another picture may take its place at any time.
void CameraView::readFile()
{
    const QFileInfo file = pictureFile();
    const QDateTime time = file.lastModified();
    if (std::exchange(fileTime_, time) != time)
        setImage(Image::fromData(::readFile(file.filePath()).value_or(QByteArray()), Image::largestPhoto));
}
