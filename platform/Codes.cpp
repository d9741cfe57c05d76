#include "platform/Codes.h"

#define ZX_USE_UTF8 1 // the library's own spelling of "texts are UTF-8"
#include <ZXing/BitMatrix.h>
#include <ZXing/MultiFormatWriter.h>
#include <ZXing/ReadBarcode.h>

#include <QPolygon>

static ZXing::BarcodeFormats formatsOf(CodeKind kind)
{
    using enum ZXing::BarcodeFormat;
    return kind == CodeKind::Square ? QRCode : EAN13 | EAN8 | UPCE | Code128 | Code39 | Code93 | PDF417 | Aztec;
}

static QRect areaOf(const ZXing::Result &code)
{
    QPolygon corners;
    for (const ZXing::PointI &corner : code.position())
        corners << QPoint(corner.x, corner.y);
    return corners.boundingRect();
}

QString readCode(const QImage &picture, CodeKind kind, const QRect &part)
{
    if (picture.isNull())
        return {};
    const QImage grey = picture.convertToFormat(QImage::Format_Grayscale8);
    ZXing::DecodeHints hints;
    hints.setFormats(formatsOf(kind));
    const ZXing::ImageView view(grey.constBits(), grey.width(), grey.height(), ZXing::ImageFormat::Lum,
                                int(grey.bytesPerLine()));
    for (const ZXing::Result &code : ZXing::ReadBarcodes(view, hints))
        if (code.isValid() && (part.isNull() || part.intersects(areaOf(code))))
            return QString::fromStdString(code.text());
    return {};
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
