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

    /// How many pixels are unpacked: while the screen waits for it, in a thread, and of a person's own photo.
    static constexpr qint64 usualPhoto = 16'000'000, largePhoto = 64'000'000, largestPhoto = 250'000'000;
    static constexpr int longestSide = 4096; // in pixels; a larger picture shows no more on a phone
    /// Bytes of any format that the phone can read; null when they are none, or have more pixels than that. A large
    /// picture is made as small as still covers a square with sides of so many pixels.
    static Image fromData(const QByteArray &bytes, qint64 mostPixels = usualPhoto, int side = longestSide);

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
