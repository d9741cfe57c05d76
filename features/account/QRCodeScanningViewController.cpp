#include "features/account/QRCodeScanningViewController.h"

#include "features/account/QRView.h"
#include "features/account/UserInfoCenterManager.h"
#include "features/exam_booking/exam_booking.h"
#include "platform/CameraView.h"
#include "ui/Text.h"
#include "ui/Toast.h"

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
    constexpr double often = 0.2; // seconds
    camera_ = add<CameraView>(view()->bounds());
    camera_->setContentMode(ContentMode::AspectFill);
    add<QRView>(view()->bounds(), window_);
    reading_ = Timer::every(often, [this] { read(); });
}

void QRCodeScanningViewController::stopCamera()
{
    reading_.stop();
    view()->removeAllSubviews();
    camera_.reset();
}

QString QRCodeScanningViewController::codeInWindow() const
{
    const QImage picture = camera_->image().pixels();
    if (picture.isNull())
        return {};
    const QRectF shown = placedIn(camera_->bounds(), picture.size(), ContentMode::AspectFill);
    const qreal pixels = picture.width() / shown.width();
    const QRectF part((window_.topLeft() - shown.topLeft()) * pixels, window_.size() * pixels);
    return trim(readCode(picture, codeType_, part.toRect()));
}

void QRCodeScanningViewController::read()
{
    const QString code = codeInWindow();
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
    makeToastActivity();
    UserInfoCenterManager::shared().checkQRCode(code, whileOpen([this](const Reply<CodeResult> &reply) {
                                                    hideToastActivity();
                                                    if (reply.ok())
                                                        return show(reply.data);
                                                    makeToastOnKeyWindow(reply.message);
                                                    back();
                                                }));
}

void QRCodeScanningViewController::show(const CodeResult &result)
{
    if (openScannedLearner(*this, result.bz, result.result))
        return;
    startCamera();
    makeToast("没有找到该二维码对应的信息");
}
