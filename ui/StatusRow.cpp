#include "ui/StatusRow.h"

#include "ui/Colors.h"
#include "ui/TagList.h"

StatusRow::StatusRow() : tags_(contentView()->add<TagList>(QRectF()))
{
    textLabel()->setFont(systemFont(15));
}

void StatusRow::setStatus(const QString &name, int status, bool leadsOn)
{
    setName(name, leadsOn);
    tags_->setStatus(status);
}

void StatusRow::setStates(const QString &name, const QStringList &states)
{
    setName(name, false);
    tags_->setTags(states, states == QStringList("正常") ? tagGreenColor() : qiroRedColor());
}

QRectF StatusRow::tagRoom(const QSizeF &row) const
{
    constexpr qreal nameWidth = 90;
    return textRoom(row).adjusted(nameWidth, 0, 0, 0);
}

QSizeF StatusRow::sizeThatFits(const QSizeF &available) const
{
    constexpr qreal lowest = 44, above = 11;
    return {available.width(), qMax(lowest, tags_->sizeThatFits(tagRoom(available).size()).height() + 2 * above)};
}

void StatusRow::layoutSubviews()
{
    TableCell::layoutSubviews();
    const QRectF room = tagRoom(bounds().size());
    const qreal high = tags_->sizeThatFits(room.size()).height();
    tags_->setFrame({room.left(), (height() - high) / 2, room.width(), high});
}

void StatusRow::setName(const QString &name, bool leadsOn)
{
    textLabel()->setText(name);
    setAccessory(leadsOn ? Accessory::Disclosure : Accessory::None);
    setSelectionStyle(leadsOn ? SelectionStyle::Gray : SelectionStyle::None);
}
