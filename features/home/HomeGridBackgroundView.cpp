#include "features/home/HomeGridBackgroundView.h"

#include "platform/Button.h"
#include "platform/Label.h"
#include "ui/Colors.h"
#include "ui/Text.h"

HomeServiceView::HomeServiceView(const QRectF &frame, const QString &image, const QString &title,
                                 std::function<void()> action)
    : View(frame), button_(add<Button>(bounds(), title, std::move(action))),
      badge_(add<Label>(QRectF(width() - 30, 5, 16, 16)))
{
    setBackgroundColor(Qt::white);
    button_->setTitleColor(Qt::black);
    button_->setImage(Image::named(image));
    button_->setImagePlace(ImagePlace::Top);
    if (title.size() > 6)
        button_->setFont(systemFont(10));
    badge_->setAlignment(Qt::AlignHCenter);
    badge_->setTextColor(Qt::white);
    badge_->setFont(systemFont(12));
    badge_->setBackgroundColor(Qt::red);
    badge_->setCornerRadius(8);
    badge_->setHidden(true);
}

void HomeServiceView::setBadge(const QString &count)
{
    badge_->setText(count);
    badge_->setHidden(integerValue(count) == 0);
}

HomeGridBackgroundView::HomeGridBackgroundView(const QRectF &frame, int rows, int columns, const QStringList &images,
                                               const QStringList &titles)
    : View(frame)
{
    setBackgroundColor(Qt::white);
    const QSizeF tile(width() / columns, height() / rows);
    for (int index = 0; index < qMin(images.size(), titles.size()); ++index) {
        const QPointF corner(index % columns * tile.width(), index / columns * tile.height());
        tiles_.push_back(add<HomeServiceView>(QRectF(corner, tile), images[index], titles[index], [this, index] {
            if (select_)
                select_(index);
        }));
    }
    for (int row = 1; row < rows; ++row)
        add<View>(QRectF(0, row * tile.height(), width(), 1))->setBackgroundColor(lineColor());
    for (int column = 1; column < columns; ++column)
        add<View>(QRectF(column * tile.width(), 0, 1, height()))->setBackgroundColor(lineColor());
}

void HomeGridBackgroundView::setRoundCorners(qreal radius)
{
    setCornerRadius(radius);
    setClipsToBounds(true);
    setBorder(1, lineColor());
}

void HomeGridBackgroundView::setBadge(const QString &count, int index)
{
    if (index >= 0 && index < int(tiles_.size()))
        tiles_[std::size_t(index)]->setBadge(count);
}
