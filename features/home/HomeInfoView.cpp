#include "features/home/HomeInfoView.h"

#include "platform/Control.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "ui/Colors.h"
#include "ui/Text.h"

namespace {

const QFont captionFont = systemFont(12);
constexpr qreal iconSize = 50;

struct Tile
{
    QString caption, icon;
    bool hasBadge; // a red one on the icon's corner; else a plain number beside it
};

const Tile tiles[] = {
    {"我的机动车", "icon_vehicle", false},
    {"我的驾驶证", "icon_license", false},
    {"我的违法", "icon_illegal", true},
    {"我的消息", "icon_information", true},
};

QColor changeColorByScore(const QString &points)
{
    const int score = integerValue(points);
    return score >= 9 ? qiroRedColor() : score >= 6 ? QColor(0xff9500) : QColor(0x61ff40);
}

} // namespace

class HomeInfoView::InfoView : public Control
{
public:
    InfoView(const QRectF &frame, const Tile &tile) : Control(frame), hasBadge_(tile.hasBadge)
    {
        const qreal captionHeight = textSize(tile.caption, captionFont).height();
        icon_ = add<ImageView>(QRectF((width() - iconSize) / 2, (30 - captionHeight - 5) / 2, iconSize, iconSize),
                               Image::named(tile.icon));
        const auto caption = add<Label>(QRectF(0, icon_->bottom() + 5, width(), captionHeight), tile.caption);
        caption->setFont(captionFont);
        caption->setTextColor(Qt::white);
        caption->setAlignment(Qt::AlignHCenter);

        number_ = add<Label>();
        number_->setFont(systemFont(hasBadge_ ? 11 : 14, !hasBadge_));
        number_->setTextColor(Qt::white);
        number_->setAlignment(Qt::AlignHCenter);
        number_->setHidden(true);
        if (hasBadge_)
            number_->setBackgroundColor(qiroRedColor());
    }

    void setNumber(const QString &number)
    {
        number_->setHidden(integerValue(number) <= 0);
        number_->setText(number);
        const qreal height = textSize(number, systemFont(14)).height();
        const qreal width = qMax(height, number_->sizeThatFits({100, height}).width() + 8);
        // A long badge grows away from the icon as far as the tile goes.
        const qreal left = hasBadge_ ? qMin(icon_->right() - height, bounds().width() - width) : icon_->right() - 4;
        number_->setFrame({left, icon_->top(), width, height});
        number_->setCornerRadius(height / 2);
    }
    void setNumberColor(const QColor &color)
    {
        number_->setTextColor(color);
        // Red can't be read on the blue band.
        number_->setBackgroundColor(color == qiroRedColor() ? Qt::white : Qt::transparent);
    }

protected:
    void stateChanged() override { setAlpha(isHighlighted() ? 0.6 : 1); }

private:
    std::shared_ptr<ImageView> icon_;
    std::shared_ptr<Label> number_;
    bool hasBadge_;
};

HomeInfoView::HomeInfoView(const QRectF &frame) : View(frame)
{
    setBackgroundColor(qiroBlueColor());
    const qreal tileWidth = width() / qreal(std::size(tiles));
    for (const Tile &tile : tiles) {
        const int index = int(tiles_.size());
        tiles_.push_back(add<InfoView>(QRectF(index * tileWidth, 0, tileWidth, height()), tile));
        tiles_.back()->onTap([this, index] {
            if (select_)
                select_(InfoTile(index));
        });
    }
    tiles_[std::size_t(InfoTile::Cars)]->setNumberColor(QColor(0xf0e379));
}

void HomeInfoView::setCount(InfoTile tile, const QString &count)
{
    constexpr int mostDigits = 9; // more is no count
    if (!isValid(count) || count.size() > mostDigits)
        return;
    InfoView &view = *tiles_[std::size_t(tile)];
    if (tile == InfoTile::Licence)
        view.setNumberColor(changeColorByScore(count));
    view.setNumber(count);
}
