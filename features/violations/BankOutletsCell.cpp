#include "features/violations/BankOutletsCell.h"

#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/PhoneMenu.h"
#include "ui/Text.h"

static constexpr qreal phoneCaption = 42, distanceWidth = 95;

BankOutletsCell::BankOutletsCell()
{
    setSelectionStyle(SelectionStyle::None);
    name_ = addText(15);
    name_->setFont(systemFont(15, true));
    address_ = addText(14);
    hours_ = addText(14);
    business_ = addText(14);

    phones_ = underlinedButton({}, {});
    phones_->setMaxLines(0);
    phones_->setInsets({phoneCaption, 0, 0, 0});
    const auto caption = phones_->add<Label>(QRectF(0, 0, phoneCaption, 20), "电话：");
    caption->setFont(systemFont(14));
    caption->setTextColor(darkBlackColor());
    contentView()->addSubview(phones_);

    distance_ = contentView()->add<Button>();
    distance_->setFont(systemFont(12));
    distance_->setTitleColor(darkBlackColor());
    distance_->setAlignment(Qt::AlignRight);
}

std::shared_ptr<Label> BankOutletsCell::addText(qreal size)
{
    auto label = contentView()->add<Label>();
    label->setFont(systemFont(size));
    label->setTextColor(darkBlackColor());
    label->setMaxLines(0);
    return label;
}

void BankOutletsCell::config(const DirectoryModel &outlet, const QString &distance, std::function<void()> locate)
{
    name_->setText(filterValidStr(outlet.name));
    address_->setText("地址：" + filterValidStr(outlet.address));
    hours_->setText("工作时间：" + filterValidStr(outlet.workTime));
    business_->setText("业务范围：" + filterValidStr(outlet.service));
    phones_->setHidden(outlet.phoneArr.isEmpty());
    phones_->setTitle(outlet.phoneArr.join('\n'));
    phones_->onTap([numbers = outlet.phoneArr] { callOneOf(numbers); });
    distance_->setTitle(distance);
    distance_->setImage(outlet.position ? Image::named("zn_ico4") : Image());
    distance_->setEnabled(outlet.position.has_value());
    distance_->onTap(std::move(locate));
    setNeedsLayout();
}

qreal BankOutletsCell::place(qreal width, const std::function<void(View &, const QRectF &)> &put) const
{
    constexpr qreal gap = 8;
    qreal top = 12;
    for (View *part :
         std::initializer_list<View *>{name_.get(), address_.get(), phones_.get(), hours_.get(), business_.get()}) {
        if (part->isHidden())
            continue;
        const qreal room = width - 2 * margin - (part == name_.get() ? distanceWidth : 0);
        const QRectF frame(margin, top, room, part->sizeThatFits({room, 1e6}).height());
        put(*part, frame);
        top = frame.bottom() + gap;
    }
    return top - gap + 12;
}

QSizeF BankOutletsCell::sizeThatFits(const QSizeF &available) const
{
    return {available.width(), place(available.width(), [](View &, const QRectF &) {})};
}

void BankOutletsCell::layoutSubviews()
{
    TableCell::layoutSubviews();
    place(width(), [](View &part, const QRectF &frame) { part.setFrame(frame); });
    distance_->setFrame({width() - margin - distanceWidth, 2, distanceWidth, 40});
}
