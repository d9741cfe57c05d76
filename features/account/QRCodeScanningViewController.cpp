#include "features/account/QRCodeScanningViewController.h"

#include "features/account/QRView.h"
#include "features/account/UserInfoCenterManager.h"
#include "features/exam_booking/exam_booking.h"
#include "platform/CameraView.h"
#include "ui/Text.h"
#include "ui/Toast.h"

#include <QCoreApplication>
#include <QThreadPool>

constexpr double pauseSeconds = 0.1; // between two looks at the camera's picture

QRCodeScanningViewController::QRCodeScanningViewController(CodeKind codeType,
                                                           std::function<void(const QString &)> received)
    : codeType_(codeType), received_(std::move(received))
{
    setTitle("扫一扫");
}

QRCodeScanningViewController::~QRCodeScanningViewController() = default;

void QRCodeScanningViewController::viewDidLoad()
{
    view()->setBackgroundColor(Qt::white);
    const qreal wide = view()->width(), side = 0.6 * wide;
    window_ = {0.2 * wide, (view()->height() - side) / 2, side, codeType_ == CodeKind::Square ? side : 0.2 * wide};
}

void QRCodeScanningViewController::viewDidAppear(bool)
{
    startCamera();
}

void QRCodeScanningViewController::viewWillDisappear(bool)
{
    stopCamera();
}

void QRCodeScanningViewController::startCamera()
{
    if (camera_)
        return;
    camera_ = add<CameraView>(view()->bounds());
    camera_->setContentMode(ContentMode::AspectFill);
    camera_->add<QRView>(camera_->bounds(), window_);
    reading_ = Timer::once(pauseSeconds, [this] { read(); });
}

void QRCodeScanningViewController::stopCamera()
{
    reading_.stop();
    if (const auto camera = std::exchange(camera_, nullptr))
        camera->removeFromSuperview();
}

/// In a thread: a large picture without a code takes long.
void QRCodeScanningViewController::read()
{
    const QImage picture = camera_->image().pixels();
    std::function<void(const QString &)> done = whileOpen([this](const QString &code) {
        if (!camera_)
            return;
        reading_ = Timer::once(pauseSeconds, [this] { read(); });
        take(trim(code));
    });
    QThreadPool::globalInstance()->start([=, type = codeType_, part = windowIn(picture.size())] {
        QMetaObject::invokeMethod(qApp, [done, code = readCode(picture, type, part)] { done(code); });
    });
}

QRect QRCodeScanningViewController::windowIn(const QSize &picture) const
{
    const QRectF shown = placedIn(camera_->bounds(), picture, ContentMode::AspectFill);
    const qreal pixels = picture.width() / qMax(1.0, shown.width());
    return QRectF((window_.topLeft() - shown.topLeft()) * pixels, window_.size() * pixels).toRect();
}

void QRCodeScanningViewController::take(const QString &code)
{
    if (!isValid(code) || code == lastCode_)
        return;
    lastCode_ = code;
    stopCamera();
    if (codeType_ == CodeKind::Square)
        check(code);
    else if (received_)
        received_(code);
}

void QRCodeScanningViewController::check(const QString &code)
{
    const auto answer = [this](const Reply<CodeResult> &reply) {
        if (reply.ok())
            return show(reply.data);
        makeToastOnKeyWindow(reply.message);
        back();
    };
    UserInfoCenterManager::shared().checkQRCode(code, awaited(answer));
}

void QRCodeScanningViewController::show(const CodeResult &result)
{
    if (openScannedLearner(*this, result.bz, result.result))
        return;
    startCamera();
    makeToast("没有找到该二维码对应的信息");
}
