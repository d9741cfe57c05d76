#include "platform/ImageView.h"

#include "platform/RemoteImage.h"
#include "platform/Screen.h"

#include <QPainter>

ImageView::ImageView(const QRectF &frame, const Image &image) : View(frame), image_(image)
{
    setTouchable(false);
    setNeedsDisplay();
}

ImageView::ImageView(const Image &image) : ImageView({QPointF(), image.size()}, image) {}

void ImageView::setImage(const Image &image)
{
    ++changes_;
    image_ = image;
    setNeedsDisplay();
    imageChanged();
}

void ImageView::setUrl(const QString &address, const Image &placeholder, KeepPicture where)
{
    setImage(placeholder);
    const QSizeF room = bounds().isEmpty() ? Screen::main().points().size() : bounds().size();
    const auto fetched = [weak = weak_from_this(), mine = changes_](const Image &image) {
        const auto self = std::static_pointer_cast<ImageView>(weak.lock());
        if (self && self->changes_ == mine && !image.isNull())
            self->setImage(image);
    };
    fetchImage(address, qMax(room.width(), room.height()), fetched, where);
}

void ImageView::setContentMode(ContentMode mode)
{
    mode_ = mode;
    setNeedsDisplay();
}

void ImageView::draw(QPainter &painter)
{
    image_.draw(painter, placedIn(bounds(), image_.size(), mode_));
}

QRectF placedIn(const QRectF &room, const QSizeF &picture, ContentMode mode)
{
    if (mode == ContentMode::Fill || picture.isEmpty())
        return room;
    QSizeF size = picture;
    if (mode != ContentMode::Center)
        size.scale(room.size(), mode == ContentMode::AspectFit ? Qt::KeepAspectRatio : Qt::KeepAspectRatioByExpanding);
    QRectF placed({}, size);
    placed.moveCenter(room.center());
    return placed;
}
