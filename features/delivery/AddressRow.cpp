#include "features/delivery/AddressRow.h"

#include "features/delivery/delivery.h"
#include "features/delivery/Stripe.h"
#include "ui/LinesRow.h"

static constexpr qreal above = 12, buttonsHeight = 40, buttonWidth = 60;

AddressRow::AddressRow()
    : lines_(contentView()->add<CaptionedLines>()), line_(contentView()->add<View>()),
      edit_(contentView()->add<Button>(QRectF(), "编辑")), delete_(contentView()->add<Button>(QRectF(), "删除"))
{
    setSelectionStyle(SelectionStyle::None);
    contentView()->add<Stripe>(true);
    line_->setBackgroundColor(lineColor());
    for (const auto &button : {edit_, delete_}) {
        button->setFont(systemFont(15));
        button->setTitleColor(qiroBlueColor());
    }
}

void AddressRow::config(const PostAddressModel &address)
{
    std::vector<TextRun> where{{.text = address.sjrdz}};
    if (address.isDefault())
        where.insert(where.begin(), {.text = "[默认]", .color = PwdZhongColor()});
    lines_->setLines({{{}, {{.text = address.sjrxm + "    " + address.sjrsjh, .size = 16}}}, {{}, std::move(where)}});
    setNeedsLayout();
}

QSizeF AddressRow::sizeThatFits(const QSizeF &available) const
{
    const qreal lines = lines_->sizeThatFits(textRoom(available).size()).height();
    return {available.width(), above + lines + above + buttonsHeight};
}

void AddressRow::layoutSubviews()
{
    TableCell::layoutSubviews();
    const QRectF room = textRoom(bounds().size());
    const qreal buttons = height() - buttonsHeight;
    lines_->setFrame({room.left(), above, room.width(), buttons - 2 * above});
    line_->setFrame({room.left(), buttons, width() - room.left(), 0.5});
    edit_->setFrame({width() - buttonWidth, buttons, buttonWidth, buttonsHeight});
    delete_->setFrame({width() - 2 * buttonWidth, buttons, buttonWidth, buttonsHeight});
}
