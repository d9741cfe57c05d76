#include "features/violations/PhotoStrip.h"

#include "platform/Label.h"
#include "ui/DesignScale.h"
#include "ui/PagesView.h"
#include "ui/XHImageViewer.h"

PhotoStrip::PhotoStrip(qreal width)
    : View({0, 0, width, DesignScale::ofScreen().y(160)}),
      pages_(add<PagesView>(bounds(), [this](int index) { return makePhoto(index); }))
{
    pages_->onScroll([this] { showNumber(); });
}

void PhotoStrip::setPhotos(const QStringList &addresses)
{
    addresses_ = addresses;
    pages_->setCount(qMax(1, int(addresses.size())));

    const DesignScale scale = DesignScale::ofScreen();
    const qreal side = scale.x(36);
    number_ = add<Label>(QRectF(width() - side - scale.x(12), scale.y(135) - side / 2, side, side));
    number_->setBackgroundColor(QColor(0, 0, 0, 179));
    number_->setCornerRadius(side / 2);
    number_->setFont(systemFont(14));
    number_->setTextColor(Qt::white);
    number_->setAlignment(Qt::AlignHCenter);
    number_->setMinimumScale(0.7);
    showNumber();
}

std::shared_ptr<ImageView> PhotoStrip::makePhoto(int index)
{
    const QSizeF size = DesignScale::ofScreen().size(220, 150);
    const QRectF frame({(width() - size.width()) / 2, (height() - size.height()) / 2}, size);
    const auto photo = make<ImageView>(frame, Image::named("wfbackimg"));
    photo->setContentMode(ContentMode::AspectFill);
    photo->setClipsToBounds(true);
    if (index < addresses_.size()) {
        photo->setUrl(addresses_[index], Image::named("wfbackimg"));
        photo->setTouchable(true);
        photo->onTap([this, index] { open(index); });
    }
    return photo;
}

void PhotoStrip::open(int index) const
{
    std::vector<FullScreenPicture> pictures;
    for (const QString &address : addresses_)
        pictures.push_back(
            {.source = std::static_pointer_cast<ImageView>(pages_->page(int(pictures.size()))), .url = address});
    showPictures(pictures, index);
}

void PhotoStrip::showNumber()
{
    const int count = int(addresses_.size());
    if (number_)
        number_->setText(QString("%1/%2").arg(count == 0 ? 0 : pages_->current() + 1).arg(count));
}
