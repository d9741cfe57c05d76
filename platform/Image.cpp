#include "platform/Image.h"

#include <QBuffer>
#include <QFile>
#include <QHash>
#include <QImageReader>
#include <QPainter>
#include <QSvgRenderer>

namespace {

std::shared_ptr<QSvgRenderer> drawingNamed(const QString &name)
{
    static QHash<QString, std::shared_ptr<QSvgRenderer>> drawings;
    auto &drawing = drawings[name];
    const QString path = ":/assets/" + name + ".svg";
    if (!drawing && QFile::exists(path))
        drawing = std::make_shared<QSvgRenderer>(path);
    return drawing;
}

} // namespace

Image::Image(const QImage &pixels) : pixels_(pixels) {}

Image Image::named(const QString &name)
{
    Image image;
    image.drawing_ = drawingNamed(name);
    if (image.drawing_)
        return image;
    for (const char *format : {".png", ".jpg"})
        if (QImage pixels(":/assets/" + name + format); !pixels.isNull())
            return pixels;
    qWarning("There is no picture named %s", qPrintable(name));
    return {};
}

Image Image::fromData(const QByteArray &bytes, qint64 mostPixels, int side)
{
    // Drawings could name files of this machine.
    static const QList<QByteArray> formats = {"png", "jpeg", "gif", "bmp", "webp"};
    QBuffer buffer(const_cast<QByteArray *>(&bytes));
    QImageReader reader(&buffer);
    reader.setAutoTransform(true);
    if (!formats.contains(reader.format()))
        return {};
    // The size stands in the first bytes: a hostile one is refused before memory is taken for it.
    const QSize size = reader.size();
    if (qint64(size.width()) * size.height() > mostPixels)
        return {};
    QSize wanted = size.boundedTo(size.scaled(side, side, Qt::KeepAspectRatioByExpanding));
    if (wanted.width() > longestSide || wanted.height() > longestSide)
        wanted.scale(longestSide, longestSide, Qt::KeepAspectRatio);
    if (wanted != size)
        reader.setScaledSize(wanted.expandedTo({1, 1}));
    return reader.read();
}

QSizeF Image::size() const
{
    return drawing_ ? QSizeF(drawing_->defaultSize()) : pixels_.deviceIndependentSize();
}

Image Image::tinted(const QColor &color) const
{
    Image image = *this;
    image.tint_ = color;
    return image;
}

Image Image::stretchable(const QMarginsF &edges) const
{
    Image image = *this;
    image.edges_ = edges;
    return image;
}

void Image::draw(QPainter &painter, const QRectF &target) const
{
    if (isNull() || target.isEmpty())
        return;
    if (!tint_.isValid())
        return drawing_ ? drawing_->render(&painter, target) : drawPixels(painter, target);

    const qreal scale = painter.device()->devicePixelRatioF();
    Image plain = *this;
    plain.tint_ = QColor();
    QImage layer((target.size() * scale).toSize().expandedTo({1, 1}), QImage::Format_ARGB32_Premultiplied);
    layer.setDevicePixelRatio(scale);
    layer.fill(Qt::transparent);
    QPainter tinting(&layer);
    tinting.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    plain.draw(tinting, {QPointF(), target.size()});
    tinting.setCompositionMode(QPainter::CompositionMode_SourceIn);
    tinting.fillRect(QRectF(QPointF(), target.size()), tint_);
    tinting.end();
    painter.drawImage(target, layer);
}

void Image::drawPixels(QPainter &painter, const QRectF &target) const
{
    if (edges_.isNull()) {
        // A painter looks only at neighbouring pixels: of a much larger photo it would skip most.
        const QSize shown = (target.size() * painter.device()->devicePixelRatioF()).toSize().expandedTo({1, 1});
        const bool isMuchLarger = pixels_.width() > 2 * shown.width();
        return painter.drawImage(
            target, isMuchLarger ? pixels_.scaled(shown, Qt::IgnoreAspectRatio, Qt::SmoothTransformation) : pixels_);
    }
    const qreal scale = pixels_.devicePixelRatio();
    const auto parts = [](qreal from, qreal first, qreal last, qreal length) {
        return std::array{from, from + first, from + length - last, from + length};
    };
    const auto x = parts(target.left(), edges_.left(), edges_.right(), target.width());
    const auto y = parts(target.top(), edges_.top(), edges_.bottom(), target.height());
    const auto u = parts(0, edges_.left() * scale, edges_.right() * scale, pixels_.width());
    const auto v = parts(0, edges_.top() * scale, edges_.bottom() * scale, pixels_.height());
    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < 3; ++column)
            painter.drawImage(QRectF(QPointF(x[column], y[row]), QPointF(x[column + 1], y[row + 1])), pixels_,
                              QRectF(QPointF(u[column], v[row]), QPointF(u[column + 1], v[row + 1])));
}

QImage Image::pixels() const
{
    if (!drawing_ && !tint_.isValid())
        return pixels_;
    constexpr int fine = 3;
    QImage image((size() * fine).toSize(), QImage::Format_ARGB32_Premultiplied);
    image.setDevicePixelRatio(fine);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    draw(painter, {QPointF(), size()});
    return image;
}
