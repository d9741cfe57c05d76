#include "ui/StatusRow.h"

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
    tags_->setTags(states, states == QStringList("正常") ? 0x71c50e : 0xef5350);
}

void StatusRow::layoutSubviews()
{
    constexpr qreal nameWidth = 90, high = 21;
    TableCell::layoutSubviews();
    const QRectF room = textRoom(bounds().size()).adjusted(nameWidth, 0, 0, 0);
    tags_->setFrame({room.left(), (height() - high) / 2, room.width(), high});
}

void StatusRow::setName(const QString &name, bool leadsOn)
{
    textLabel()->setText(name);
    setAccessory(leadsOn ? Accessory::Disclosure : Accessory::None);
    setSelectionStyle(leadsOn ? SelectionStyle::Gray : SelectionStyle::None);
}
