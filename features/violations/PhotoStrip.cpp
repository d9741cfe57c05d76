#include "features/violations/PhotoStrip.h"

#include "platform/Label.h"
#include "platform/ScrollView.h"
#include "ui/DesignScale.h"

PhotoStrip::PhotoStrip(qreal width)
    : View({0, 0, width, DesignScale::ofScreen().y(160)}), pages_(add<ScrollView>(bounds()))
{
    pages_->setPaging(true);
    pages_->setShowsIndicators(false);
    pages_->onScroll([this] { showNumber(); });
}

void PhotoStrip::setPhotos(const QStringList &addresses)
{
    for (const QString &address : addresses) {
        const int index = int(photos_.size());
        const auto photo = addPhoto(index);
        photo->setUrl(address, Image::named("wfbackimg"));
        photo->onTap([this, index] { showPictures(photos_, index); });
        photos_.push_back({.source = photo, .url = address});
    }
    if (photos_.empty())
        addPhoto(0)->setTouchable(false);
    pages_->setContentSize({width() * qMax(1.0, qreal(photos_.size())), height()});

    const DesignScale scale = DesignScale::ofScreen();
    const qreal side = scale.x(36);
    number_ = add<Label>(QRectF(width() - side - scale.x(12), scale.y(135) - side / 2, side, side));
    number_->setBackgroundColor(QColor(0, 0, 0, 179));
    number_->setCornerRadius(side / 2);
    number_->setFont(systemFont(14));
    number_->setTextColor(Qt::white);
    number_->setAlignment(Qt::AlignHCenter);
    showNumber();
}

std::shared_ptr<ImageView> PhotoStrip::addPhoto(int page)
{
    const QSizeF size = DesignScale::ofScreen().size(220, 150);
    const QRectF frame({(width() - size.width()) / 2 + width() * page, (height() - size.height()) / 2}, size);
    const auto photo = pages_->add<ImageView>(frame, Image::named("wfbackimg"));
    photo->setContentMode(ContentMode::AspectFill);
    photo->setClipsToBounds(true);
    photo->setTouchable(true);
    return photo;
}

void PhotoStrip::showNumber()
{
    const int count = int(photos_.size());
    const int page = qBound(1, qRound(pages_->contentOffset().x() / width()) + 1, qMax(1, count));
    if (number_)
        number_->setText(QString("%1/%2").arg(count == 0 ? 0 : page).arg(count));
}
