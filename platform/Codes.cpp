#include "platform/Codes.h"

#define ZX_USE_UTF8 1 // the library's own spelling of "texts are UTF-8"
#include <ZXing/BitMatrix.h>
#include <ZXing/MultiFormatWriter.h>
#include <ZXing/ReadBarcode.h>

QString readCode(const QImage &picture, CodeKind kind)
{
    const QImage grey = picture.convertToFormat(QImage::Format_Grayscale8);
    ZXing::DecodeHints hints;
    hints.setFormats(kind == CodeKind::Square ? ZXing::BarcodeFormat::QRCode : ZXing::BarcodeFormat::LinearCodes);
    const ZXing::ImageView view(grey.constBits(), grey.width(), grey.height(), ZXing::ImageFormat::Lum,
                                int(grey.bytesPerLine()));
    const ZXing::Result code = ZXing::ReadBarcode(view, hints);
    return code.isValid() ? QString::fromStdString(code.text()) : QString();
}

QImage drawCode(const QString &text)
{
    constexpr int quietZone = 4;
    ZXing::MultiFormatWriter writer(ZXing::BarcodeFormat::QRCode);
    writer.setEncoding(ZXing::CharacterSet::UTF8).setMargin(quietZone);
    const ZXing::BitMatrix modules = writer.encode(text.toStdString(), 0, 0);
    QImage image(modules.width(), modules.height(), QImage::Format_Grayscale8);
    for (int y = 0; y < modules.height(); ++y)
        for (int x = 0; x < modules.width(); ++x)
            image.scanLine(y)[x] = modules.get(x, y) ? 0 : 255;
    return image;
}
