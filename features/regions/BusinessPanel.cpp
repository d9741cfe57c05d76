#include "features/regions/BusinessPanel.h"

#include "platform/Animation.h"
#include "ui/Colors.h"

namespace {

constexpr qreal openHeight = 300, side = 8, titleHeight = 25, arrowHeight = 20, headerHeight = 20, inset = 3;
constexpr double openSeconds = 0.3;
const QColor chosenColor(62, 116, 190);

} // namespace

class ZhinanTypeCell : public GridCell
{
public:
    ZhinanTypeCell() : label_(add<Label>())
    {
        label_->setFont(systemFont(12));
        label_->setMinimumScale(0.7);
        label_->setCornerRadius(6);
    }

    void show(const QString &name, bool isChosen, bool isMore)
    {
        label_->setText(name);
        label_->setTextColor(isChosen ? chosenColor : midBlackColor());
        label_->setAlignment(isMore ? Qt::AlignLeft : Qt::AlignHCenter);
        label_->setBackgroundColor(isMore ? Qt::transparent : QColor(0xf5f5f5));
        label_->setBorder(isMore ? 0 : 1, QColor(0xcccccc));
        isMore_ = isMore;
        setNeedsLayout();
    }

protected:
    void layoutSubviews() override
    {
        label_->setFrame(isMore_ ? bounds().adjusted(inset, 0, 0, 0) : bounds().adjusted(5, 6, -5, -6));
    }

private:
    std::shared_ptr<Label> label_;
    bool isMore_ = false;
};

class ZhinanCollectionHeaderView : public View
{
public:
    ZhinanCollectionHeaderView(const QString &title, qreal width) : View({0, 0, width, headerHeight})
    {
        const auto label = add<Label>(QRectF(inset, 0, width - 2 * inset, headerHeight - 1), title);
        label->setFont(systemFont(11));
        label->setTextColor(qiroBlueColor());
        add<View>(QRectF(inset, headerHeight - 1, width - 2 * inset, 0.5))->setBackgroundColor(PwdGrayColor());
    }
};

BusinessPanel::BusinessPanel(const QRectF &screen) : View(screen)
{
    cover_ = add<View>(bounds());
    cover_->setBackgroundColor(darkBlackColor());
    cover_->setAlpha(0);
    cover_->onTap([this] { setOpen(false); });

    sheet_ = add<View>(QRectF(-1, 0, width() + 2, closedHeight));
    sheet_->setBackgroundColor(Qt::white);
    sheet_->setBorder(1, PwdGrayColor());
    sheet_->setClipsToBounds(true);
    titleLbl_ = sheet_->add<Label>(QRectF(13, 0, 200, titleHeight + 4), "网点指南");
    titleLbl_->setFont(systemFont(15));
    titleLbl_->setTextColor(darkBlackColor());
    collectionView_ = sheet_->add<GridView>(QRectF(side + 1, titleHeight, width() - 2 * side, 0));
    collectionView_->setSpacing(0, 0);
    collectionView_->setScrollEnabled(false);
    collectionView_->setSource(this);
    xiaBtn_ = sheet_->add<Button>(QRectF(width() - 44, openHeight - 34, 44, 34), QString(), [this] { setOpen(false); });
    xiaBtn_->setImage(Image::named("up"));
    setOpen(false);
}

bool BusinessPanel::containsPoint(const QPointF &point) const
{
    return isMore_ ? View::containsPoint(point) : sheet_->frame().contains(point);
}

void BusinessPanel::setOpen(bool open)
{
    isMore_ = open;
    titleLbl_->setHidden(open);
    xiaBtn_->setHidden(!open);
    const qreal top = open ? side : titleHeight, bottom = open ? openHeight - arrowHeight : closedHeight;
    collectionView_->setFrame({side + 1, top, width() - 2 * side, bottom - top});
    collectionView_->reloadData();
    animate(window() ? openSeconds : 0, [&] {
        sheet_->setHeight(open ? openHeight : closedHeight);
        cover_->setAlpha(open ? 0.3 : 0);
    });
}

int BusinessPanel::numberOfItemSections()
{
    return isMore_ ? int(allBusinesses.size()) : 1;
}

int BusinessPanel::numberOfItems(int section)
{
    return int(isMore_ ? allBusinesses[section].businesses.size() : home_.size() + 1);
}

const DirectoryBusiness *BusinessPanel::businessAt(const IndexPath &path) const
{
    const auto &businesses = isMore_ ? allBusinesses[path.section].businesses : home_;
    return path.row < businesses.size() ? &businesses[path.row] : nullptr;
}

std::shared_ptr<GridCell> BusinessPanel::cellForItem(const IndexPath &path)
{
    const auto cell = collectionView_->dequeue<ZhinanTypeCell>("cell");
    const DirectoryBusiness *business = businessAt(path);
    cell->show(business ? business->name : "更多", business && business->ywfw == chosen_.ywfw, isMore_);
    return cell;
}

QSizeF BusinessPanel::sizeForItem(const IndexPath &path)
{
    const qreal room = collectionView_->width();
    if (!isMore_)
        return {std::floor(room / 4), 49};
    // Short names stand first in their groups, and closer.
    const bool isShort = path.section < 2 && path.row < 5;
    return {std::floor(room / (isShort ? 5 : 4)), std::floor(openHeight / 11)};
}

qreal BusinessPanel::itemHeaderHeight(int)
{
    return isMore_ ? headerHeight : 0;
}

std::shared_ptr<View> BusinessPanel::itemHeaderView(int section)
{
    return isMore_ ? make<ZhinanCollectionHeaderView>(allBusinesses[section].title, collectionView_->width()) : nullptr;
}

void BusinessPanel::didSelectItem(const IndexPath &path)
{
    if (const DirectoryBusiness *business = businessAt(path))
        choose(DirectoryBusiness(*business));
    else
        setOpen(true);
}

void BusinessPanel::choose(const DirectoryBusiness &business)
{
    chosen_ = business;
    // What the panel doesn't show when closed takes its first place there.
    if (std::ranges::find(home_, business.ywfw, &DirectoryBusiness::ywfw) == home_.end())
        home_.first() = business;
    isMore_ ? setOpen(false) : collectionView_->reloadData();
    if (const auto action = choose_)
        action();
}
