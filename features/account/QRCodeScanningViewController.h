#pragma once

#include "platform/Codes.h"
#include "platform/Timer.h"
#include "ui/BaseViewController.h"

class CameraView;
struct CodeResult;

/// Reads a code with the camera. Of a QR code it asks the server what it stands for, and shows that; the text of a
/// barcode goes to whoever opened the scanner.
class QRCodeScanningViewController : public BaseViewController
{
public:
    explicit QRCodeScanningViewController(CodeKind codeType = CodeKind::Square,
                                          std::function<void(const QString &text)> received = {});
    ~QRCodeScanningViewController() override;

protected:
    void viewDidLoad() override;
    void viewDidAppear(bool animated) override;
    void viewWillDisappear(bool animated) override;

private:
    void startCamera();
    void stopCamera();
    void read();
    QRect windowIn(const QSize &picture) const;
    void take(const QString &code);
    void check(const QString &code);
    void show(const CodeResult &result);

    const CodeKind codeType_;
    std::function<void(const QString &)> received_;
    QRectF window_;
    std::shared_ptr<CameraView> camera_;
    Timer reading_;
    QString lastCode_; // may still lie before the camera, and is not asked for again
};
