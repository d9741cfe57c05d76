#pragma once

#include <QColor>
#include <QImage>
#include <QMarginsF>
#include <QSizeF>
#include <QString>

#include <memory>

class QPainter;
class QSvgRenderer;

/// A picture with a size in points: a drawing of the app's own, sharp at every size, or a photo.
class Image
{
public:
    Image() = default;
    Image(const QImage &pixels); // NOLINT: a photo is an image
    /// A picture of the app by its name, such as "navc_back".
    static Image named(const QString &name);
    /// Bytes of any format that the phone can read; null when they are none, or so many pixels that unpacking them
    /// would hold up the screen. What is unpacked in a thread, or is a person's own photo, may have more.
    /// It is made no larger than fills a square with sides of so many pixels.
    static Image fromData(const QByteArray &bytes, qint64 mostPixels = 16'000'000, int side = longestSide);
    static constexpr qint64 largePhoto = 64'000'000, largestPhoto = 250'000'000;
    static constexpr int longestSide = 4096; // in pixels; a larger picture shows no more on a phone

    bool isNull() const { return pixels_.isNull() && !drawing_; }
    QSizeF size() const;
    /// The same picture, all in one colour.
    Image tinted(const QColor &color) const;
    /// The same picture, whose edges keep their width when it is stretched.
    Image stretchable(const QMarginsF &edges) const;

    void draw(QPainter &painter, const QRectF &target) const;
    /// The picture as pixels, for what wants to read or send them.
    QImage pixels() const;

private:
    void drawPixels(QPainter &painter, const QRectF &target) const;

    QImage pixels_;
    std::shared_ptr<QSvgRenderer> drawing_;
    QColor tint_;
    QMarginsF edges_;
};
