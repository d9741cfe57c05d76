#pragma once

#include "platform/RemoteImage.h"
#include "platform/View.h"

enum class ContentMode { Fill, AspectFit, AspectFill, Center };

/// Shows a picture. Taps go through it unless setTouchable(true).
class ImageView : public View
{
public:
    explicit ImageView(const QRectF &frame = {}, const Image &image = {});
    /// At its own size.
    explicit ImageView(const Image &image);

    const Image &image() const { return image_; }
    void setImage(const Image &image);
    /// Shows the placeholder until the picture at the web address is there. A later picture or address wins. The
    /// picture is made for the size that the view has now, or where that isn't known for the whole screen.
    void setUrl(const QString &address, const Image &placeholder = {}, KeepPicture where = KeepPicture::InMemory);
    void setContentMode(ContentMode mode);
    QSizeF sizeThatFits(const QSizeF &) const override { return image_.size(); }

protected:
    void draw(QPainter &painter) override;
    /// Another picture, perhaps of another size, shows from now on.
    virtual void imageChanged() {}

private:
    Image image_;
    int changes_ = 0;
    ContentMode mode_ = ContentMode::Fill;
};

/// Where a picture of this size goes in a room under the mode.
QRectF placedIn(const QRectF &room, const QSizeF &picture, ContentMode mode);
